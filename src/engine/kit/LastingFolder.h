#pragma once

#include <string>

namespace engine {

// Temporary data folder that several runs of one test share. Deleted with its files by the destructor.
class LastingFolder {
public:
  LastingFolder();
  // Copies another data folder in its present state, to see what a kill or a power failure at this moment
  // would leave.
  explicit LastingFolder(const std::string& original);
  ~LastingFolder();
  LastingFolder(const LastingFolder&) = delete;

  const std::string path;
};

}  // namespace engine
