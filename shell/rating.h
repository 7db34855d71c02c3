#pragma once

class Shell;

/// Asks the player for a rating, until there is one. Many stars lead to the store, few to the maker.
class Rating {
public:
    explicit Rating(Shell& shell) : shell_(shell) {}

    void rateuspanell();  ///< opens the panel, if both the store and the maker can be reached

private:
    void ratefunnn(int stars);  ///< the player has chosen the stars
    void offerStore();          ///< after four or five stars
    void offerContact();        ///< after three stars or fewer
    void ratfunnn();            ///< opens the store

    Shell& shell_;
};
