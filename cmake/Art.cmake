# The sample art: fetched once per checkout, cut and packed into the build folder. See docs/art.md.
set(PACKAGES ${CMAKE_SOURCE_DIR}/build/packages)
set(ART ${CMAKE_SOURCE_DIR}/tools/art)

add_custom_command(OUTPUT ${PACKAGES}/flare-game.done COMMAND ${ART}/fetch.sh ${PACKAGES} VERBATIM)

# The towns are drawn from the game data that describes them.
set(PLACES ${CMAKE_SOURCE_DIR}/practice/world/books/InstanceBook.xml)
add_executable(pack-art ${ART}/main.cpp ${ART}/Picture.cpp ${ART}/Spread.cpp practice/Places.cpp)
target_include_directories(pack-art PRIVATE ${CMAKE_SOURCE_DIR})
target_compile_options(pack-art PRIVATE -O2)  # it touches every pixel, also in a checked build
target_link_libraries(pack-art PRIVATE PkgConfig::SCENE)

file(GLOB_RECURSE DRAWN CONFIGURE_DEPENDS ${ART}/*.png)
add_custom_command(OUTPUT art/sprites.tsv
  COMMAND pack-art ${ART} ${PACKAGES} art
  DEPENDS pack-art ${ART}/manifest.txt ${ART}/slices.tsv ${DRAWN} ${PLACES} ${PACKAGES}/flare-game.done
  COMMENT "Packing the sample art" VERBATIM)

# The second language of the sample world is made of the first.
set(ENGLISH ${CMAKE_SOURCE_DIR}/resources/xml-resources/languages/en.xml)
set(OLDE art/xml-resources/languages/enm.xml)
add_custom_command(OUTPUT ${OLDE}
  COMMAND ${CMAKE_COMMAND} -E make_directory art/xml-resources/languages
  COMMAND sed -E -f ${ART}/olde.sed ${ENGLISH} > ${OLDE}
  DEPENDS ${ART}/olde.sed ${ENGLISH} art/sprites.tsv VERBATIM)
add_custom_target(art ALL DEPENDS art/sprites.tsv ${OLDE})
