#include "case.h"

#include "engine/caselevel.h"

/// The small case as the maker's server has it: a level that doesn't come with the application.
extern "C" Level* createLevel() { return new CaseLevel(cake::theCake()); }
