# Much of the time goes into what each source reads and instantiates anew, so a few of a folder are compiled together.
#
#   join_sources(VARIABLE)
#
# replaces the sources in this list by files that include them. Where names clash that two sources have for themselves,
# such as static functions, cmake/cached-compile compiles them in halves: that works, but takes longer. A source with the
# property SKIP_UNITY_BUILD_INCLUSION stays alone.
include_directories(${CMAKE_SOURCE_DIR})
add_compile_options(-Wno-subobject-linkage)  # what a source has for itself seems to come from a header
function(join_sources variable)
  set(together 4)  # with more, a small change takes longer
  if(CMAKE_BUILD_TYPE STREQUAL Release)  # here a whole build is what people wait for
    set(together 8)
  endif()
  set(joined)
  set(alone)
  foreach(source ${${variable}})
    get_source_file_property(stays_alone ${source} SKIP_UNITY_BUILD_INCLUSION)
    if(stays_alone)
      list(APPEND alone ${source})
      continue()
    endif()
    cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
    cmake_path(GET source PARENT_PATH folder)
    math(EXPR number "${count_${folder}} + 0")
    math(EXPR count_${folder} "${number} + 1")
    math(EXPR number "${number} / ${together}")
    set(file ${CMAKE_BINARY_DIR}/joined/${folder}/${number}.cpp)
    list(APPEND joined ${file})
    string(APPEND content_of_${file} "#include \"${source}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES joined)
  foreach(file ${joined})
    file(CONFIGURE OUTPUT ${file} CONTENT "${content_of_${file}}" @ONLY)
  endforeach()
  set(${variable} ${joined} ${alone} PARENT_SCOPE)
endfunction()
