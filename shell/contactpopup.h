#pragma once

class Links;
class Shell;

/// Shows all ways to reach the maker: a mail, and the maker's pages.
void ContactFun1(Shell& shell);
bool canBeContacted(const Links& links);
