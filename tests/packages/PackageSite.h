#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/Application.h"
#include "sample/SampleServer.h"

namespace vessa {

// The game without its screens, and a server that also has packages made by tests.
struct PackageSite : Tracked {
  explicit PackageSite(Application& app);

  // Asks for a package, twice at once, as each caller has to hear it. Less than 0: no answer came in so many
  // seconds.
  int Load(const std::string& package, float seconds = 15);
  // The files asked for since the last call, without their folders; sorted, each once.
  std::vector<std::string> TakeRequests();

  Application& app;
  std::shared_ptr<SampleServer> server;
};

// A package of 20 small bundles with a table in each. With each version one of them changes.
struct MadePackage {
  static constexpr char name[] = "made";

  explicit MadePackage(int version = 0);
  void Serve(PackageSite& site, const std::string& version = "v1") const;
  std::string Pack(const std::string& path) const;  // the bundle with this table
  int CountFound() const;  // those of its tables that the game finds as they are here

  std::map<std::string, std::string> tables;  // by their paths
};

}  // namespace vessa
