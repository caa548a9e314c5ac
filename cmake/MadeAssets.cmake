# Builds asset files for the game, such as sprites and pictures. They are written to the folder "assets" beside the
# programs, which the game searches before the repository's own assets/.
#
#   add_made_assets(MAKER target_of_a_program [ARGUMENTS text...] INPUTS file... OUTPUTS path/below/assets...)
#
# adds a build step that runs "program ARGUMENTS... INPUTS... OUTPUTS..." in the source folder when an input or the program
# has changed. The result may only depend on the arguments, the names of the files and their contents, since it is cached
# under a hash of these. Other work trees and presets use the same cache.
#
# Two properties of the program's target change this:
#
#   MAKER_TOGETHER   number of calls in a folder that are joined into one run, because starting the program
#                    takes longer than its work. It gets the arguments of all calls, then all inputs and outputs.
#   MAKER_PARTS      object files that the hash contains instead of the whole program. Without this property,
#                    a program that uses the engine makes everything again after each change of the engine.
#                    The engine's encoders of files are always part of the hash.
#
#   link_asset(file path/below/assets)
#
# adds a file unchanged. The target made_assets makes all assets; made_tools_sounds, for example, makes those of
# tools/sounds/CMakeLists.txt.

set(MADE_ASSETS ${CMAKE_BINARY_DIR}/assets)
add_custom_target(made_assets ALL)

# Links to files of the repository are relative, so that the repository can be moved. They must be absolute if "build" is
# itself a link, for example to another disk.
file(REAL_PATH ${CMAKE_BINARY_DIR} real_build)
file(REAL_PATH ${CMAKE_SOURCE_DIR} real_source)
cmake_path(IS_PREFIX real_source ${real_build} builds_inside)
function(create_link file link)
  cmake_path(IS_PREFIX CMAKE_SOURCE_DIR ${file} is_ours)
  if(is_ours AND builds_inside)
    cmake_path(GET link PARENT_PATH folder)
    file(RELATIVE_PATH file ${folder} ${file})
  endif()
  file(CREATE_LINK ${file} ${link} SYMBOLIC)
endfunction()
create_link(${CMAKE_SOURCE_DIR}/assets ${CMAKE_BINARY_DIR}/shipped-assets)

if(IS_ABSOLUTE "$ENV{XDG_CACHE_HOME}")  # the XDG standard says to ignore relative paths
  set(MADE_ASSETS_CACHE $ENV{XDG_CACHE_HOME}/vessa/made)
else()
  set(MADE_ASSETS_CACHE $ENV{HOME}/.cache/vessa/made)
endif()

# Slow presets, such as those with sanitizers, use the assets of another preset.
if(MADE_ASSETS_OF)
  if(NOT IS_SYMLINK ${MADE_ASSETS})
    file(REMOVE_RECURSE ${MADE_ASSETS})
  endif()
  file(CREATE_LINK ../${MADE_ASSETS_OF}/assets ${MADE_ASSETS} SYMBOLIC)
  execute_process(COMMAND ${CMAKE_SOURCE_DIR}/cmake/prepare ${MADE_ASSETS_OF} OUTPUT_QUIET COMMAND_ERROR_IS_FATAL ANY)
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
  set(inputs)
  foreach(input ${made_INPUTS})
    cmake_path(ABSOLUTE_PATH input BASE_DIRECTORY ${CMAKE_CURRENT_SOURCE_DIR})
    list(APPEND inputs ${input})
  endforeach()
  list(TRANSFORM made_OUTPUTS PREPEND ${MADE_ASSETS}/ OUTPUT_VARIABLE files)
  get_property(has_target DIRECTORY PROPERTY made_assets_files SET)
  if(NOT has_target)
    cmake_language(DEFER CALL finish_made_assets)
  endif()
  set_property(DIRECTORY APPEND PROPERTY made_assets_files ${files})
  set_property(GLOBAL APPEND PROPERTY made_assets_files ${files})

  set_property(DIRECTORY APPEND PROPERTY calls_of_${made_MAKER} ${made_MAKER})
  set_property(DIRECTORY APPEND PROPERTY arguments_of_${made_MAKER} ${made_ARGUMENTS})
  set_property(DIRECTORY APPEND PROPERTY inputs_of_${made_MAKER} ${inputs})
  set_property(DIRECTORY APPEND PROPERTY outputs_of_${made_MAKER} ${made_OUTPUTS})
  get_property(calls DIRECTORY PROPERTY calls_of_${made_MAKER})
  list(LENGTH calls count)
  get_target_property(together ${made_MAKER} MAKER_TOGETHER)
  if(together AND count LESS together)
    set_property(DIRECTORY APPEND PROPERTY waiting_makers ${made_MAKER})
  else()
    add_run_of(${made_MAKER})
  endif()
endfunction()

# Adds one build step for the calls that were collected for this maker, if there are any.
function(add_run_of maker)
  foreach(part calls arguments inputs outputs)
    get_property(${part} DIRECTORY PROPERTY ${part}_of_${maker})
    set_property(DIRECTORY PROPERTY ${part}_of_${maker})
  endforeach()
  if(NOT calls)
    return()
  endif()
  # The hash excludes debug data, so that a changed comment doesn't make all assets again.
  set(hash ${CMAKE_BINARY_DIR}/makers/${maker}.hash)
  get_property(known GLOBAL PROPERTY made_assets_makers)
  if(NOT maker IN_LIST known)
    set_property(GLOBAL APPEND PROPERTY made_assets_makers ${maker})
    get_target_property(parts ${maker} MAKER_PARTS)
    if(parts)
      list(APPEND parts "$<FILTER:$<TARGET_OBJECTS:engine>,INCLUDE,/(Codec|Jpeg|Pixels|Png|Zip)[.]cpp>")
    else()
      set(parts $<TARGET_FILE:${maker}>)
    endif()
    add_custom_command(OUTPUT ${hash} DEPENDS ${maker} ${parts} VERBATIM COMMAND_EXPAND_LISTS
      COMMAND ${CMAKE_SOURCE_DIR}/cmake/hash-maker ${hash} ${parts})
    add_custom_target(hash_${maker} DEPENDS ${hash})
  endif()

  list(GET outputs 0 first)
  list(TRANSFORM outputs PREPEND ${MADE_ASSETS}/ OUTPUT_VARIABLE files)
  add_custom_command(OUTPUT ${files} DEPENDS ${inputs} ${hash} ${CMAKE_SOURCE_DIR}/cmake/make-assets VERBATIM
    COMMAND ${CMAKE_SOURCE_DIR}/cmake/make-assets ${MADE_ASSETS_CACHE} ${hash} ${MADE_ASSETS}
            $<TARGET_FILE:${maker}> ${arguments} : ${inputs} : ${outputs}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Making ${first}")
endfunction()

function(finish_made_assets)
  get_property(makers DIRECTORY PROPERTY waiting_makers)
  list(REMOVE_DUPLICATES makers)
  foreach(maker ${makers})
    add_run_of(${maker})
  endforeach()
  get_property(files DIRECTORY PROPERTY made_assets_files)
  file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
  string(MAKE_C_IDENTIFIER made_${folder} name)
  add_custom_target(${name} DEPENDS ${files})
  add_dependencies(made_assets ${name})
endfunction()

function(link_asset file path)
  cmake_path(GET path PARENT_PATH folder)
  file(MAKE_DIRECTORY ${MADE_ASSETS}/${folder})
  create_link(${file} ${MADE_ASSETS}/${path})
  set_property(GLOBAL APPEND PROPERTY made_assets_files ${MADE_ASSETS}/${path})
endfunction()

# Removes assets that are no longer made, and entries of the cache that no build has used for two weeks.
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
