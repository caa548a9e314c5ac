#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/app/Application.h"
#include "sample/SampleServer.h"

namespace vessa {

// Returns the content of the sample server. Pictures are repeated or left out until pictureCount are listed,
// not counting animated ones; -1 keeps the shipped number.
SampleContent MakeContent(int pictureCount = -1);
// Returns server content that consists of the given files. The keys are their paths.
SampleContent MakeContent(std::map<std::string, std::string> files);

// Starts a sample server for all hosts that end in ".test".
std::shared_ptr<SampleServer> HostServer(SampleContent content);
// Creates the managers for server data and loads what earlier runs have stored.
void StartGame(Application& app);

// The engine and a sample server in the same process. StartGame() loads the game's data.
struct Site {
  explicit Site(SampleContent content = MakeContent()) : server(HostServer(std::move(content))) {}

  Application app;
  std::shared_ptr<SampleServer> server;
  Tracked owner;  // owner for requests; destroying it would cancel them
};

}  // namespace vessa
