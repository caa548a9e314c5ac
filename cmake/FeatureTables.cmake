# Some tables of the program get rows from many features. Each feature has its rows in a source file of its own,
# so nobody edits another one's.
#
#   join_feature_tables(target src/FOLDER/TABLE FOLDER/Header.h Row)
#
# adds GetAll() to the target, which gives the rows of all files. A file src/FOLDER/TABLE/FEATURE.cpp defines
#
#   namespace vessa::TABLE { std::vector<Row> FEATURE() { return {...}; } }
#
# and the header declares Row and vessa::TABLE::GetAll().
function(join_feature_tables target folder header row)
  cmake_path(GET folder FILENAME table)
  file(GLOB sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  set(declarations)
  set(names)
  foreach(source ${sources})
    cmake_path(GET source STEM name)
    string(APPEND declarations "std::vector<${row}> ${name}();\n")
    list(APPEND names ${name})
  endforeach()
  list(JOIN names ", " names)
  set(joined ${CMAKE_BINARY_DIR}/tables/${target}/${folder}.cpp)
  file(CONFIGURE OUTPUT ${joined} @ONLY CONTENT [[
#include <iterator>

#include "@header@"

namespace vessa::@table@ {

@declarations@
std::vector<@row@> GetAll()
{
  std::vector<@row@> all;
  for (const auto rows : {@names@}) {
    std::vector<@row@> some = rows();
    all.insert(all.end(), std::make_move_iterator(some.begin()), std::make_move_iterator(some.end()));
  }
  return all;
}

}  // namespace vessa::@table@
]])
  target_sources(${target} PRIVATE ${joined})
endfunction()
