# Builds the packages that the game downloads. Each folder assets/packages/NAME/ becomes a package, laid out like
# assets/.
#
#   ui/ materials/ animations/ effects/   XML files, unchanged
#   art/FOLDER/*.svg                      become one atlas for each folder; tools/art/NAME/FOLDER.py draws more
#                                         sprites for it
#   textures/                             *.svg become PNG files, one pixel for each unit; *.png and *.jpg are
#                                         unchanged; tools/art/NAME/textures/FOLDER.py draws a whole folder
#   tables/*.json                         become table files if src/config/Tables.h has the name, else unchanged;
#                                         tools/tables/packages/NAME.py writes more of them
#   tools/art/NAME/figures/FIGURE.py      draws animations/FIGURE.xml and its atlas
#   sounds.txt                            one line "FILE/CLIP" for each sound from tools/sounds/clips/
#
# All small files together are one bundle. Each atlas, texture and sound is a bundle of its own, so that players
# download little after a change. The sample server offers the bundles in packages/NAME/, with a manifest
# (src/packages/PackageManifest.h).

# Stops the build if two packages, or a package and the game itself, have a file of the same path. File extensions are
# ignored.
function(take_path owner file)
  string(REGEX REPLACE "\\.[^./]*$" "" path ${file})
  get_property(other GLOBAL PROPERTY owner_of_${path})
  if(other AND NOT other STREQUAL owner)
    message(FATAL_ERROR "Both ${other} and ${owner} have a file ${path}")
  endif()
  set_property(GLOBAL PROPERTY owner_of_${path} ${owner})
endfunction()

function(add_bundle package name paths files)
  string(REPLACE / - file ${name})
  list(JOIN paths " " words)
  add_made_assets(MAKER make_bundle ARGUMENTS "${package}/${name} ${words}" INPUTS ${files}
    OUTPUTS sample/files/packages/${package}/${file}.aba)
  foreach(path ${paths})
    take_path(assets/packages/${package} ${path})
  endforeach()
  set_property(GLOBAL APPEND PROPERTY bundles_of_${package}
    ${MADE_ASSETS}/sample/files/packages/${package}/${file}.aba)
endfunction()

function(add_texture package name drawing)
  set(made packages/${package}/${name}.png)
  add_made_assets(MAKER make_texture INPUTS ${drawing} OUTPUTS ${made})
  add_bundle(${package} ${name} ${name}.png ${MADE_ASSETS}/${made})
endfunction()

function(add_package folder)
  cmake_path(GET folder FILENAME package)
  set(made packages/${package})
  set(small_paths)
  set(small_files)
  set(tables)
  set(atlases)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${folder} ${folder}/*)
  foreach(file ${files})
    if(file MATCHES "^(ui|materials|animations|effects)/.+\\.xml$")
      list(APPEND small_paths ${file})
      list(APPEND small_files ${folder}/${file})

    elseif(file MATCHES "^tables/[^/]+\\.json$")
      list(APPEND tables ${folder}/${file})

    elseif(file MATCHES "^art/([^/]+)/[^/]+\\.svg$")
      list(APPEND atlases ${CMAKE_MATCH_1})
      list(APPEND drawings_of_${CMAKE_MATCH_1} ${folder}/${file})

    elseif(file MATCHES "^(textures/.+)\\.svg$")
      add_texture(${package} ${CMAKE_MATCH_1} ${folder}/${file})
    elseif(file MATCHES "^(textures/.+)\\.(png|jpg)$")
      add_bundle(${package} ${CMAKE_MATCH_1} ${file} ${folder}/${file})

    elseif(file STREQUAL sounds.txt)
      set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${folder}/${file})
      file(STRINGS ${folder}/${file} sounds)
      foreach(sound ${sounds})
        cmake_path(GET sound PARENT_PATH source)
        cmake_path(GET sound FILENAME clip)
        set(path sounds/${clip}.flac)
        add_made_assets(MAKER make_sound_${source} ARGUMENTS ${clip} OUTPUTS ${made}/${path})
        add_bundle(${package} sounds/${clip} ${path} ${MADE_ASSETS}/${made}/${path})
      endforeach()

    elseif(NOT file STREQUAL README.md)
      message(FATAL_ERROR "assets/packages/${package}/${file}: not one of the files that cmake/Packages.cmake describes")
    endif()
  endforeach()

  set(script ${CMAKE_SOURCE_DIR}/tools/tables/packages/${package}.py)
  if(EXISTS ${script})
    run_writer(${script} ${CMAKE_BINARY_DIR}/tables/${package} json files)
    list(APPEND tables ${files})
  endif()
  foreach(file ${tables})
    cmake_path(GET file STEM table)
    set(path tables/${table}.json)
    if(table IN_LIST known_tables)
      string(TOLOWER tables/${table}.bytes path)
      add_made_assets(MAKER make_table ARGUMENTS ${table} INPUTS ${file} OUTPUTS ${made}/${path})
      set(file ${MADE_ASSETS}/${made}/${path})
    endif()
    list(APPEND small_paths ${path})
    list(APPEND small_files ${file})
  endforeach()

  set(drawings ${CMAKE_BINARY_DIR}/drawings/${package})
  set(scripts_folder ${CMAKE_SOURCE_DIR}/tools/art/${package})
  file(GLOB scripts CONFIGURE_DEPENDS ${scripts_folder}/figures/*.py)
  foreach(script ${scripts})
    cmake_path(GET script STEM figure)
    set(files ${drawings}/figures/${figure}.svg ${drawings}/figures/${figure}.xml)
    run_drawing(${script} "${files}")
    list(APPEND atlases ${figure})
    list(APPEND drawings_of_${figure} ${drawings}/figures/${figure}.svg)
    list(APPEND small_paths animations/${figure}.xml)
    list(APPEND small_files ${drawings}/figures/${figure}.xml)
  endforeach()

  file(GLOB scripts CONFIGURE_DEPENDS ${scripts_folder}/textures/*.py)
  foreach(script ${scripts})
    cmake_path(GET script STEM name)
    run_writer(${script} ${drawings}/textures/${name} svg files)
    foreach(file ${files})
      cmake_path(GET file STEM picture)
      add_texture(${package} textures/${name}/${picture} ${file})
    endforeach()
  endforeach()

  file(GLOB scripts CONFIGURE_DEPENDS ${scripts_folder}/*.py)
  foreach(script ${scripts})
    cmake_path(GET script STEM atlas)
    draw_sprites(${script} sheet)
    list(APPEND atlases ${atlas})
    list(APPEND drawings_of_${atlas} ${sheet})
  endforeach()
  list(REMOVE_DUPLICATES atlases)
  foreach(atlas ${atlases})
    add_made_assets(MAKER make_atlas INPUTS ${drawings_of_${atlas}} OUTPUTS ${made}/art/${atlas}.atlas)
    add_bundle(${package} art/${atlas} art/${atlas}.atlas ${MADE_ASSETS}/${made}/art/${atlas}.atlas)
  endforeach()
  if(small_paths)
    add_bundle(${package} files "${small_paths}" "${small_files}")
  endif()

  get_property(bundles GLOBAL PROPERTY bundles_of_${package})
  add_made_assets(MAKER make_manifest INPUTS ${bundles}
    OUTPUTS sample/files/packages/${package}/manifest.json sample/files/packages/${package}/version)
endfunction()

# Registers the paths of all files that ship with the game, as packages must not contain the same paths.
file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/assets ${CMAKE_SOURCE_DIR}/assets/*)
get_property(made GLOBAL PROPERTY made_assets_files)
foreach(file ${made})
  cmake_path(RELATIVE_PATH file BASE_DIRECTORY ${MADE_ASSETS})
  list(APPEND files ${file})
endforeach()
foreach(file ${files})
  if(file MATCHES "^(ui|materials|animations|effects|tables|art|textures|sounds)/")
    take_path(assets ${file})
  endif()
endforeach()

file(STRINGS ${CMAKE_SOURCE_DIR}/src/config/Tables.h known_tables REGEX "function\\(\"")
list(TRANSFORM known_tables REPLACE ".*\"(.+)\".*" "\\1")
# Modules that the scripts import can change the names of the files that they write.
file(GLOB_RECURSE helpers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/art/lib/*.py)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${helpers})
file(GLOB folders CONFIGURE_DEPENDS LIST_DIRECTORIES true ${CMAKE_SOURCE_DIR}/assets/packages/*)
foreach(folder ${folders})
  add_package(${folder})
endforeach()
