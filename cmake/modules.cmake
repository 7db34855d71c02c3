# A module is one plug-in file, built from a folder, with the folder's art, texts and sounds inside.
#
#   add_module(Qm_1 DIRECTORY levels/level1 SOURCES ${sources} LIBRARIES engine)
#
# makes game/modules/Qm_1.so, which platform/module.h opens. While it is open, its data is under the folder's
# name: ":/level1/art/...".

function(add_module name)
  cmake_parse_arguments(MODULE "" "DIRECTORY" "SOURCES;LIBRARIES" ${ARGN})
  get_filename_component(bundle ${MODULE_DIRECTORY} NAME)
  add_bundle(${bundle} DIRECTORY ${MODULE_DIRECTORY})

  file(CONFIGURE OUTPUT ${CMAKE_CURRENT_BINARY_DIR}/${name}_bundle.cpp CONTENT
"#include \"platform/edition.h\"
extern \"C\" const char* moduleFolder() { return \":/${bundle}\"; }
extern \"C\" const char* moduleEdition() { return interfaceEdition; }  // platform/module.cpp looks for it in the file
" @ONLY)

  add_library(${name} MODULE ${MODULE_SOURCES} ${CMAKE_CURRENT_BINARY_DIR}/${name}_bundle.cpp ${${bundle}_bundle})
  target_link_libraries(${name} PRIVATE platform ${MODULE_LIBRARIES})
  target_compile_options(${name} PRIVATE -O0)   # mostly tables: optimizing them gains nothing and takes twice as long
  target_link_options(${name} PRIVATE
    LINKER:--version-script=${CMAKE_SOURCE_DIR}/cmake/module.map $<$<CONFIG:Release>:LINKER:--strip-all>)
  set_target_properties(${name} PROPERTIES PREFIX "" SUFFIX .so LINK_DEPENDS ${CMAKE_SOURCE_DIR}/cmake/module.map
    LIBRARY_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/game/modules)
endfunction()

# Deletes modules that are no longer built: otherwise the game would still have a case whose folder was deleted.
function(remove_old_modules)
  file(GLOB files ${CMAKE_BINARY_DIR}/game/modules/*)
  foreach(file ${files})
    get_filename_component(module ${file} NAME_WE)
    if(NOT TARGET ${module})
      file(REMOVE ${file})
    endif()
  endforeach()
endfunction()
cmake_language(DEFER DIRECTORY ${CMAKE_SOURCE_DIR} CALL remove_old_modules)
