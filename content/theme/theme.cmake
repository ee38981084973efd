# The look of the windows. The kit of parts is compiled into the engine. The atlas is drawn from all layouts and sprite files.
set(theme_folder ${CMAKE_CURRENT_LIST_DIR})
set(made_ui ${CMAKE_BINARY_DIR}/made/builtin/ui)
set(python /usr/bin/python3 -B)

file(GLOB kit_files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/kit/*.xml)
set(kit_source ${CMAKE_BINARY_DIR}/generated/KitFiles.cpp)
add_custom_command(OUTPUT ${kit_source}
    COMMAND ${python} ${theme_folder}/embed_kit.py ${kit_source} ${kit_files}
    DEPENDS ${theme_folder}/embed_kit.py ${kit_files} COMMENT "Embedding the kit of parts")

file(GLOB_RECURSE theme_sources CONFIGURE_DEPENDS
    ${CMAKE_SOURCE_DIR}/content/*.xml ${CMAKE_SOURCE_DIR}/world/content/*.xml ${theme_folder}/*.py
    ${CMAKE_SOURCE_DIR}/world/art/*.py ${CMAKE_SOURCE_DIR}/world/art/signs/*.txt)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/made/theme.stamp BYPRODUCTS ${made_ui}/theme.png ${made_ui}/theme.json
    COMMAND ${python} ${theme_folder}/make_atlas.py ${CMAKE_BINARY_DIR}/made
    COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/made/theme.stamp
    DEPENDS ${theme_sources} COMMENT "Drawing the theme's atlas")
add_custom_command(OUTPUT ${made_ui}/backdrop.png
    COMMAND ${python} ${theme_folder}/backdrop.py ${made_ui}/backdrop.png
    DEPENDS ${theme_folder}/backdrop.py ${theme_folder}/shapes.py COMMENT "Drawing the backdrop")
add_custom_target(theme DEPENDS ${CMAKE_BINARY_DIR}/made/theme.stamp ${made_ui}/backdrop.png)
