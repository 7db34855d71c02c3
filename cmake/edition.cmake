# The edition of the interface between the application and its cases: a hash of the engine's headers and everything
# they include, without comments and layout. A fetched case runs only in an application of the same edition.
#
#   cmake -D SOURCE=DIR -D HEADER=FILE -P edition.cmake     writes the edition into FILE, as a constant

cmake_minimum_required(VERSION 3.25)
file(GLOB_RECURSE waiting RELATIVE ${SOURCE} ${SOURCE}/engine/*.h)
set(read)
while(waiting)
  list(POP_FRONT waiting header)
  if(header IN_LIST read)
    continue()
  endif()
  list(APPEND read ${header})
  file(STRINGS ${SOURCE}/${header} includes REGEX "^#include \"")
  list(TRANSFORM includes REPLACE "^#include \"([^\"]+)\".*" "\\1")
  list(APPEND waiting ${includes})
endwhile()

list(SORT read)
set(interface "")
foreach(header IN LISTS read)
  file(READ ${SOURCE}/${header} code)
  string(REGEX REPLACE "([ \n]|//[^\n]*)+" " " code "${code}")
  string(APPEND interface "${header} ${code}")
endforeach()
string(SHA256 edition "${interface}")
file(CONFIGURE OUTPUT ${HEADER} CONTENT "#pragma once\ninline constexpr char interfaceEdition[] = \"${edition}\";\n")
