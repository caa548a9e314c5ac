#pragma once

#include <malloc.h>

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <string>
#include <vector>

namespace pictures {

// The frame of a program: hands the arguments on, and tells what went wrong.
template <class Work>
int Run(const char* usage, int fewestArguments, int count, char** arguments, Work work)
{
  // Large buffers are used again instead of being given back.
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

// Where a run makes several pictures: those of one.
inline std::vector<std::string> OutputsOf(const std::string& id, std::vector<std::string> outputs)
{
  std::erase_if(outputs, [&](const std::string& output) {
    return !std::filesystem::path(output).filename().string().starts_with(id + ".");
  });
  return outputs;
}

}  // namespace pictures
