#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "sample/SampleServer.h"

namespace vessa {

// Time at which tests with an ActivitySite start. Their activities open and close relative to this time.
inline const DateTime noon(2026, 3, 2, 12, 0, 0);

// Sample server whose activity list and packages are defined by the test.
struct ActivitySite {
  struct Entry {
    std::string type;
    int id = 1;
    DateTime start, end;
    std::string settings = {};
    std::string trigger = R"([{"logic": "and", "op": ">=", "field": "active_day", "value": 1}])";
    std::string asset = "v1";
  };

  ActivitySite();
  // Makes this server answer the game's requests. Call it in the "prepare" function of a Player.
  void Connect() const;
  void Name(const std::vector<Entry>& entries) const;
  void NameWith(const std::string& document) const;
  // Offers a package with these files (path to content) for the activity type.
  void Serve(const std::string& kind, const std::map<std::string, std::string>& files) const;
  void ServeHen() const;  // Serves the package of the test event in TestEvent.h.

  std::shared_ptr<SampleServer> server;
};

}  // namespace vessa
