#pragma once

class Shell;

/// Asks for a rating, once: many stars lead to the store, few to the maker.
class Rating {
public:
    explicit Rating(Shell& shell) : shell_(shell) {}

    void rateuspanell();  ///< unless one of the two ways is closed

private:
    void ratefunnn(int stars);
    void offerStore();    ///< after four or five
    void offerContact();  ///< after fewer
    void ratfunnn();

    Shell& shell_;
};
