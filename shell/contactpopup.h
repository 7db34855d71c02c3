#pragma once

class Links;
class Shell;

/// Opens a pop-up with all ways to reach the maker: a mail, and the maker's pages.
void ContactFun1(Shell& shell);
bool canBeContacted(const Links& links);  ///< true if there is at least one way
