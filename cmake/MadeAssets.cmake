# Files that the build makes for the game, such as sprites and pictures. They go to the folder "assets" beside
# the programs, where the game looks before it looks into the repository's own assets/.
#
#   add_made_assets(MAKER program_of_the_build [ARGUMENTS text...] INPUTS file... OUTPUTS path/below/assets...)
#
# runs "program ARGUMENTS... INPUTS... OUTPUTS..." in the source folder whenever an input or the program has
# changed. Each call is a step of its own, so that many run side by side. Starting a program can take longer than
# its work: one that has a number in its property MAKER_TOGETHER gets so many calls of a folder in one run, all their
# arguments first, then all inputs, then all outputs. A maker writes its outputs in any way it likes and depends on
# nothing but its arguments, the names of its files and their contents: what it made is kept under the hash of all
# that, and other work trees and presets take it from there. A maker that uses the engine names the parts that matter
# in its property MAKER_PARTS, or each change of the engine would make everything anew; what the engine encodes files with
# always matters.
#
#   link_asset(file path/below/assets)
#
# puts a file there as it is. The target made_assets makes everything, and made_tools_sounds what
# tools/sounds/CMakeLists.txt lists.

set(MADE_ASSETS ${CMAKE_BINARY_DIR}/assets)
add_custom_target(made_assets ALL)

# Links to files of the repository lead there also when it has been moved. Where "build" is itself a link, to another disk,
# they can't.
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

if(IS_ABSOLUTE "$ENV{XDG_CACHE_HOME}")  # others are ignored, as the standard has it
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

# A step for the calls that have come together for a maker, if there are any.
function(add_run_of maker)
  foreach(part calls arguments inputs outputs)
    get_property(${part} DIRECTORY PROPERTY ${part}_of_${maker})
    set_property(DIRECTORY PROPERTY ${part}_of_${maker})
  endforeach()
  if(NOT calls)
    return()
  endif()
  # The maker without debug data: a changed comment makes nothing new.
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
