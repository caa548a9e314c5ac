#pragma once

#include <exception>
#include <fstream>
#include <iostream>
#include <iterator>
#include <stdexcept>
#include <string>
#include <vector>

// Helpers for the small programs that make files of the game during the build.
namespace maker {

inline std::string ReadFile(const std::string& path)
{
  std::ifstream file(path, std::ios::binary);
  if (!file)
    throw std::runtime_error(path + " can't be read");
  return {std::istreambuf_iterator(file), {}};
}

inline void WriteFile(const std::string& path, const std::string& bytes)
{
  std::ofstream file(path, std::ios::binary);
  file << bytes;
  if (!file.flush())
    throw std::runtime_error(path + " can't be written");
}

// Checks the number of arguments and calls `work` with them. Prints the usage or the error message and
// returns the exit code.
template <class Work>
int Run(const char* usage, std::size_t fewestArguments, int count, char** arguments, Work work)
{
  const std::vector<std::string> given(arguments + 1, arguments + count);
  if (given.size() < fewestArguments) {
    std::cerr << arguments[0] << ' ' << usage << '\n';
    return 2;
  }
  try {
    work(given);
    return 0;
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}

}  // namespace maker
