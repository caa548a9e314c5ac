# Files that the build makes for the game, such as sprites and pictures. They go to the folder "assets" beside
# the programs, where the game looks before it looks into the repository's own assets/.
#
#   add_made_assets(MAKER program_of_the_build [ARGUMENTS text...] INPUTS file... OUTPUTS path/below/assets...)
#
# runs "program ARGUMENTS... INPUTS... OUTPUTS..." in the source folder whenever an input or the program has
# changed. Each call is a step of its own, so that many run side by side. A maker writes its outputs in any
# way it likes and depends on nothing but its arguments, the names of its files and their contents: what it
# made is kept under the hash of all that, and other work trees and presets take it from there. A maker that
# uses the engine names the parts that matter in its property MAKER_PARTS, or each change of the engine would
# make everything anew.
#
#   link_asset(file path/below/assets)
#
# puts a file there as it is. The target made_assets makes everything, and made_tools_sounds what
# tools/sounds/CMakeLists.txt lists.

set(MADE_ASSETS ${CMAKE_BINARY_DIR}/assets)
add_custom_target(made_assets ALL)

if(DEFINED ENV{XDG_CACHE_HOME})
  set(MADE_ASSETS_CACHE $ENV{XDG_CACHE_HOME}/vessa/made)
else()
  set(MADE_ASSETS_CACHE $ENV{HOME}/.cache/vessa/made)
endif()

# Slow builds, such as those with sanitizers, use what another preset makes.
if(MADE_ASSETS_OF)
  if(NOT IS_SYMLINK ${MADE_ASSETS})
    file(REMOVE_RECURSE ${MADE_ASSETS})
  endif()
  file(CREATE_LINK ../${MADE_ASSETS_OF}/assets ${MADE_ASSETS} SYMBOLIC)
  if(NOT EXISTS ${CMAKE_BINARY_DIR}/../${MADE_ASSETS_OF}/build.ninja)
    execute_process(COMMAND ${CMAKE_COMMAND} --preset ${MADE_ASSETS_OF} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
                    OUTPUT_QUIET COMMAND_ERROR_IS_FATAL ANY)
  endif()
  add_custom_command(TARGET made_assets USES_TERMINAL
    COMMAND ${CMAKE_COMMAND} --build ../${MADE_ASSETS_OF} --target made_assets)
  function(add_made_assets)
  endfunction()
  function(link_asset)
  endfunction()
  return()
endif()

function(add_made_assets)
  cmake_parse_arguments(PARSE_ARGV 0 made "" "MAKER" "ARGUMENTS;INPUTS;OUTPUTS")
  # The maker without debug data: a changed comment makes nothing new.
  set(hash ${CMAKE_BINARY_DIR}/makers/${made_MAKER}.hash)
  get_property(known GLOBAL PROPERTY made_assets_makers)
  if(NOT made_MAKER IN_LIST known)
    set_property(GLOBAL APPEND PROPERTY made_assets_makers ${made_MAKER})
    get_target_property(parts ${made_MAKER} MAKER_PARTS)
    if(NOT parts)
      set(parts $<TARGET_FILE:${made_MAKER}>)
    endif()
    add_custom_command(OUTPUT ${hash} DEPENDS ${made_MAKER} VERBATIM COMMAND_EXPAND_LISTS
      COMMAND ${CMAKE_SOURCE_DIR}/cmake/hash-maker ${hash} ${parts})
    add_custom_target(hash_${made_MAKER} DEPENDS ${hash})
  endif()

  set(inputs)
  foreach(input ${made_INPUTS})
    cmake_path(ABSOLUTE_PATH input BASE_DIRECTORY ${CMAKE_CURRENT_SOURCE_DIR})
    list(APPEND inputs ${input})
  endforeach()
  list(TRANSFORM made_OUTPUTS PREPEND ${MADE_ASSETS}/ OUTPUT_VARIABLE outputs)
  list(GET made_OUTPUTS 0 first)
  add_custom_command(OUTPUT ${outputs} DEPENDS ${inputs} ${hash} ${CMAKE_SOURCE_DIR}/cmake/make-assets VERBATIM
    COMMAND ${CMAKE_SOURCE_DIR}/cmake/make-assets ${MADE_ASSETS_CACHE} ${hash}
            $<TARGET_FILE:${made_MAKER}> ${made_ARGUMENTS} : ${inputs} : ${outputs}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Making ${first}")
  get_property(has_target DIRECTORY PROPERTY made_assets_files SET)
  if(NOT has_target)
    cmake_language(DEFER CALL add_made_assets_target)
  endif()
  set_property(DIRECTORY APPEND PROPERTY made_assets_files ${outputs})
  set_property(GLOBAL APPEND PROPERTY made_assets_files ${outputs})
endfunction()

function(add_made_assets_target)
  get_property(files DIRECTORY PROPERTY made_assets_files)
  file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
  string(MAKE_C_IDENTIFIER made_${folder} name)
  add_custom_target(${name} DEPENDS ${files})
  add_dependencies(made_assets ${name})
endfunction()

function(link_asset file path)
  cmake_path(GET path PARENT_PATH folder)
  file(MAKE_DIRECTORY ${MADE_ASSETS}/${folder})
  file(CREATE_LINK ${file} ${MADE_ASSETS}/${path} SYMBOLIC)
  set_property(GLOBAL APPEND PROPERTY made_assets_files ${MADE_ASSETS}/${path})
endfunction()

# Removes what is no longer made, and what no build has taken from the cache for two weeks.
function(clean_made_assets)
  get_property(files GLOBAL PROPERTY made_assets_files)
  file(GLOB_RECURSE found ${MADE_ASSETS}/*)
  if(found AND files)
    list(REMOVE_ITEM found ${files})
  endif()
  if(found)
    file(REMOVE ${found})
  endif()
  if(EXISTS ${MADE_ASSETS_CACHE})
    execute_process(COMMAND find ${MADE_ASSETS_CACHE} -mindepth 1 -maxdepth 1 -mtime +14 -exec rm -r {} +)
  endif()
endfunction()
cmake_language(DEFER DIRECTORY ${CMAKE_SOURCE_DIR} CALL clean_made_assets)
