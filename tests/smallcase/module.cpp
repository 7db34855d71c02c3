#include "engine/caselevel.h"
#include "tests/smallcase/case.h"

/// The small case as the maker's server has it: a level that doesn't come with the application.
extern "C" Level* createLevel() {
    Case cake = cake::theCake();
    cake.number = 9;
    return new CaseLevel(std::move(cake));
}
