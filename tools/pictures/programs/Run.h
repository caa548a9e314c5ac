#pragma once

#include <malloc.h>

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

}  // namespace pictures
