# Sounds are kept as recipes and made when the game is built. tools/sound/README.md explains how to write them.
#
#   add_sounds(level1 levels/level1/sounds OUT_DIR LIST)
#
# makes every sound of recipes.txt in OUT_DIR, and sets LIST to the files. makesounds makes a sound again only when its
# recipe, tune or words have changed.

set(SOUND_TOOLS ${CMAKE_SOURCE_DIR}/tools/sound)

function(add_sounds name source_dir out_dir list)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${source_dir}/recipes.txt)
  file(STRINGS ${source_dir}/recipes.txt names REGEX "^[A-Za-z0-9_]")
  list(TRANSFORM names REPLACE "^([A-Za-z0-9_]+).*" "${out_dir}/\\1.opus")
  file(GLOB written CONFIGURE_DEPENDS ${source_dir}/* ${source_dir}/../texts/english.xml ${SOUND_TOOLS}/*.txt)

  add_custom_command(OUTPUT ${names}
    COMMAND makesounds ${source_dir} ${out_dir}
    DEPENDS makesounds ${written}
    COMMENT "Sounds of ${name}" VERBATIM)
  set(${list} ${names} PARENT_SCOPE)
endfunction()
