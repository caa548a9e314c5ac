#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/Application.h"
#include "sample/SampleServer.h"

namespace vessa {

// The game without its screens, and a sample server to which tests can add packages.
struct PackageSite : Tracked {
  explicit PackageSite(Application& app);

  // Requests a package twice at the same time and checks that both callers get the same answer. Returns 1 if
  // it was loaded, 0 if not, and a negative number if there was no answer in time.
  int Load(const std::string& package, float seconds = 15);
  // Returns the names of the files requested since the last call, without folders, sorted and without
  // duplicates.
  std::vector<std::string> TakeRequests();

  Application& app;
  std::shared_ptr<SampleServer> server;
};

// A package of 20 small bundles with a table in each. Each version changes one more table.
struct MadePackage {
  static constexpr char name[] = "made";

  explicit MadePackage(int version = 0);
  void Serve(PackageSite& site, const std::string& version = "v1") const;
  std::string Pack(const std::string& path) const;  // returns the bundle with the table at this path
  int CountFound() const;  // number of tables that the game finds with the expected content

  std::map<std::string, std::string> tables;  // content of the tables by path
};

}  // namespace vessa
