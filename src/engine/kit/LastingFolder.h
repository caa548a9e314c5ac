#pragma once

#include <string>

namespace engine {

// A data folder for several runs, apart from those of all other tests. It goes with what lies in it.
class LastingFolder {
public:
  LastingFolder();
  // With what another one holds at this moment: what is left of it after a kill or a power failure.
  explicit LastingFolder(const std::string& original);
  ~LastingFolder();
  LastingFolder(const LastingFolder&) = delete;

  const std::string path;
};

}  // namespace engine
