# Copies the fonts for all languages, with their licence, next to the program: a phone or another system may lack them.
foreach(font NotoSans NotoSerifDisplay NotoSansArabic NotoSansDevanagari NotoSansHebrew NotoSansThai NotoSansCJK)
  foreach(weight Regular Bold)
    find_file(${font}-${weight} NAMES ${font}-${weight}.ttf ${font}-${weight}.ttc
      PATHS /usr/share/fonts/truetype/noto /usr/share/fonts/opentype/noto REQUIRED NO_DEFAULT_PATH)
    file(COPY ${${font}-${weight}} DESTINATION ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/fonts)
  endforeach()
endforeach()
configure_file(/usr/share/doc/fonts-noto-core/copyright ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/fonts/LICENCE COPYONLY)
