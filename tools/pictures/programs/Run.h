#pragma once

#include <malloc.h>

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <string>
#include <vector>

namespace pictures {

// Checks the number of arguments and calls `work` with them. Prints the usage or the error message and
// returns the exit code.
template <class Work>
int Run(const char* usage, int fewestArguments, int count, char** arguments, Work work)
{
  // Keeps freed memory for the next large buffer instead of returning it to the system, which is faster.
  mallopt(M_MMAP_THRESHOLD, 1 << 30);
  mallopt(M_TRIM_THRESHOLD, -1);
  if (count - 1 < fewestArguments) {
    std::cerr << arguments[0] << ' ' << usage << '\n';
    return 2;
  }
  try {
    work(std::vector<std::string>(arguments + 1, arguments + count));
    return 0;
  } catch (const std::exception& error) {
    for (int i = 0; i < count; i++)
      std::cerr << arguments[i] << (i + 1 < count ? " " : "\n");
    std::cerr << error.what() << '\n';
    return 1;
  }
}

// Returns those of the output files that belong to the picture with this id: their names begin with the id
// and a dot. For programs that make several pictures in one call.
inline std::vector<std::string> OutputsOf(const std::string& id, std::vector<std::string> outputs)
{
  std::erase_if(outputs, [&](const std::string& output) {
    return !std::filesystem::path(output).filename().string().starts_with(id + ".");
  });
  return outputs;
}

}  // namespace pictures
