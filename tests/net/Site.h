#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/Application.h"
#include "sample/SampleServer.h"

namespace vessa {

// A run of the program, with a sample server of its own in the same process.
class Site {
public:
  explicit Site(SampleContent content, const RunOptions& options = {});
  explicit Site(SampleContent::ReadFile read = &SampleContent::ReadShipped, const RunOptions& options = {});

  // As the game starts: brings the managers, and reads what earlier runs have stored.
  void StartGame();

  Application app;
  std::shared_ptr<SampleServer> server;
  Tracked owner;  // of requests
};

// Content in memory: its files by their paths.
SampleContent::ReadFile ReadFrom(std::map<std::string, std::string> files);

}  // namespace vessa
