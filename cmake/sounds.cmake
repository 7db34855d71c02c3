# Sounds are recipes: sox and espeak-ng make them when the game is built. tools/sound/README.md says how they are written.
#
#   add_sounds(level1 levels/level1/sounds OUT_DIR LIST)
#
# makes each sound of recipes.txt in OUT_DIR and sets LIST to the files. A sound is made anew when its own recipe,
# or the text that it speaks, has changed.

set(SOUND_TOOLS ${CMAKE_SOURCE_DIR}/tools/sound)

function(add_sounds name source_dir out_dir list)
  set(recipes ${source_dir}/recipes.txt)
  set(catalogue ${source_dir}/../texts/english.xml)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${recipes})
  set(texts "")
  if(EXISTS ${catalogue})
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${catalogue})
    file(READ ${catalogue} texts)
  endif()

  set(files)
  file(STRINGS ${recipes} lines ENCODING UTF-8)
  foreach(line IN LISTS lines)
    if(line MATCHES "^([A-Za-z0-9_]+) *([-+0-9.]*)")
      set(sound ${CMAKE_MATCH_1})
      set(level_${sound} "${CMAKE_MATCH_2}")
      set(recipe_${sound} "")
      list(APPEND files ${out_dir}/${sound}.wav)
    elseif(line MATCHES "^ ")
      if(line MATCHES "^ +say {(.+)}")
        spoken_line("${texts}" ${CMAKE_MATCH_1} line)
      endif()
      string(APPEND recipe_${sound} "${line}\n")
    endif()
  endforeach()

  foreach(file IN LISTS files)
    get_filename_component(sound ${file} NAME_WE)
    write_if_changed(${out_dir}/${sound}.recipe "${recipe_${sound}}")
    add_custom_command(OUTPUT ${file}
      COMMAND ${SOUND_TOOLS}/make ${out_dir}/${sound}.recipe "${level_${sound}}" ${file}
      DEPENDS ${out_dir}/${sound}.recipe ${SOUND_TOOLS}/make ${SOUND_TOOLS}/recipe.awk ${SOUND_TOOLS}/orchestra.txt
      COMMENT "Sound ${name}/${sound}" VERBATIM)
  endforeach()
  set(${list} ${files} PARENT_SCOPE)
endfunction()

# <str key="zoom1.1" speaker="wren">No skid marks.</str> -> say wren No skid marks.
function(spoken_line texts key result)
  string(REPLACE "." "\\." pattern ${key})
  if(NOT texts MATCHES "<str key=\"${pattern}\"[^>]* speaker=\"([a-z]+)\"[^>]*>([^<]*)</str>")
    message(FATAL_ERROR "A voice line speaks ${key}, but the English catalogue has no such text with a speaker")
  endif()
  set(speaker ${CMAKE_MATCH_1})
  string(REGEX REPLACE "[ \r\n\t]+" " " text "${CMAKE_MATCH_2}")
  set(${result} "  say ${speaker} ${text}" PARENT_SCOPE)
endfunction()

function(write_if_changed file content)
  if(EXISTS ${file})
    file(READ ${file} old)
  endif()
  if(NOT EXISTS ${file} OR NOT old STREQUAL content)
    file(WRITE ${file} "${content}")
  endif()
endfunction()
