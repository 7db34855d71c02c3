# A bundle is the art, texts and sounds of one folder, packed into one resource file.
#
#   add_bundle(level1 DIRECTORY levels/level1)
#   add_bundle(shell DIRECTORY shell PICTURES ui/art/wren.svg)   # and pictures of another folder
#
# makes an object library `level1_bundle`, whose data the code registers under ":/level1"
# (see platform/bundle.h). Linked into a plug-in, it makes that plug-in one file with all it needs.

find_program(RCC rcc HINTS /usr/lib/qt6/libexec /usr/lib/qt6/bin REQUIRED)

function(add_bundle name)
  cmake_parse_arguments(BUNDLE "" "DIRECTORY" "PICTURES" ${ARGN})
  set(source ${CMAKE_SOURCE_DIR}/${BUNDLE_DIRECTORY})
  set(work ${CMAKE_CURRENT_BINARY_DIR}/${name}_bundle)
  file(MAKE_DIRECTORY ${work})
  file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${source}
    ${source}/art/*.svg ${source}/texts/*.xml)

  set(depends)
  set(qrc "<RCC><qresource prefix=\"/${name}\">\n")
  foreach(file ${files})
    string(APPEND qrc "<file alias=\"${file}\">${source}/${file}</file>\n")
    list(APPEND depends ${source}/${file})
  endforeach()
  foreach(file ${BUNDLE_PICTURES})
    get_filename_component(file_name ${file} NAME)
    string(APPEND qrc "<file alias=\"art/${file_name}\">${CMAKE_SOURCE_DIR}/${file}</file>\n")
    list(APPEND depends ${CMAKE_SOURCE_DIR}/${file})
  endforeach()
  if(COMMAND add_sounds AND EXISTS ${source}/sounds)
    add_sounds(${name} ${source}/sounds ${work}/sounds sounds)   # sets the list of the files it will make
    foreach(file ${sounds})
      get_filename_component(file_name ${file} NAME)
      string(APPEND qrc "<file alias=\"sounds/${file_name}\">${file}</file>\n")
      list(APPEND depends ${file})
    endforeach()
  endif()
  string(APPEND qrc "</qresource></RCC>\n")
  file(CONFIGURE OUTPUT ${work}/${name}.qrc CONTENT "${qrc}" @ONLY)

  add_custom_command(OUTPUT ${work}/${name}.rcc
    COMMAND ${RCC} --binary --no-compress -o ${work}/${name}.rcc ${work}/${name}.qrc
    DEPENDS ${work}/${name}.qrc ${depends} VERBATIM)
  file(CONFIGURE OUTPUT ${work}/${name}.S CONTENT
"    .section .rodata
    .balign 16
    .globl ${name}_bundle_start
    .globl ${name}_bundle_end
${name}_bundle_start:
    .incbin \"${work}/${name}.rcc\"
${name}_bundle_end:
    .byte 0
    .section .note.GNU-stack,\"\",%progbits
" @ONLY)
  set_source_files_properties(${work}/${name}.S PROPERTIES OBJECT_DEPENDS ${work}/${name}.rcc)
  add_library(${name}_bundle OBJECT ${work}/${name}.S)
endfunction()
