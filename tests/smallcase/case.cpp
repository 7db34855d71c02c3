#include "case.h"

#include "engine/caselevel.h"

/// The small case as a module. In the tests, the maker's server offers it as a level that isn't in the package.
extern "C" Level* createLevel() { return new CaseLevel(cake::theCake()); }
