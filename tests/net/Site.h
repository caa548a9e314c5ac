#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/app/Application.h"
#include "sample/SampleServer.h"

namespace vessa {

// The server's pictures, again and again until there are so many.
SampleContent MakeContent(int pictureCount = -1);  // without a number as many as there are
// Content in memory: its files by their paths.
SampleContent MakeContent(std::map<std::string, std::string> files);

// Answers for all hosts that end in ".test".
std::shared_ptr<SampleServer> HostServer(SampleContent content);
// Brings the managers that server data needs, and reads what earlier runs have stored.
void StartGame(Application& app);

// A run of the program, with a server of its own in the same process.
struct Site {
  explicit Site(SampleContent content = MakeContent()) : server(HostServer(std::move(content))) {}

  Application app;
  std::shared_ptr<SampleServer> server;
  Tracked owner;  // of requests
};

}  // namespace vessa
