# A bundle is the art, texts and sounds of one folder, packed into one object file.
#
#   add_bundle(level1 DIRECTORY levels/level1)
#   add_bundle(shell DIRECTORY shell PICTURES ui/art/wren.svg)   # with a picture from another folder
#
# sets `level1_bundle` to that file. Add it to the sources of a plug-in, and the plug-in is one file with everything it
# needs: Qt finds the data under ":/level1" while the plug-in is loaded.

function(add_bundle name)
  cmake_parse_arguments(BUNDLE "" "DIRECTORY" "PICTURES" ${ARGN})
  set(source ${CMAKE_SOURCE_DIR}/${BUNDLE_DIRECTORY})
  set(work ${CMAKE_CURRENT_BINARY_DIR}/${name}_bundle)
  file(MAKE_DIRECTORY ${work})
  file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${source}
    ${source}/art/*.svg ${source}/texts/*.xml)

  set(qrc "<RCC><qresource prefix=\"/${name}\">\n")
  foreach(file ${files})
    string(APPEND qrc "<file alias=\"${file}\">${source}/${file}</file>\n")
  endforeach()
  foreach(file ${BUNDLE_PICTURES})
    get_filename_component(file_name ${file} NAME)
    string(APPEND qrc "<file alias=\"art/${file_name}\">${CMAKE_SOURCE_DIR}/${file}</file>\n")
  endforeach()
  if(COMMAND add_sounds AND EXISTS ${source}/sounds)
    add_sounds(${name} ${source}/sounds ${work}/sounds sounds)   # sets `sounds` to the files that the build will make
    foreach(file ${sounds})
      get_filename_component(file_name ${file} NAME)
      string(APPEND qrc "<file alias=\"sounds/${file_name}\">${file}</file>\n")
    endforeach()
  endif()
  string(APPEND qrc "</qresource></RCC>\n")
  file(CONFIGURE OUTPUT ${work}/${name}.qrc CONTENT "${qrc}" @ONLY)
  qt_add_big_resources(${name}_bundle ${work}/${name}.qrc OPTIONS --no-compress)
  set(${name}_bundle ${${name}_bundle} PARENT_SCOPE)
endfunction()
