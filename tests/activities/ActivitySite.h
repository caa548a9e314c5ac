#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "sample/SampleServer.h"

namespace vessa {

// On which day these tests play.
inline const DateTime noon(2026, 3, 2, 12, 0, 0);

// The sample server, with activities and packages made by tests.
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
  void Connect() const;  // with the run that begins
  void Name(const std::vector<Entry>& entries) const;
  void NameWith(const std::string& document) const;
  // These files, by their paths, are the package of a kind from now on.
  void Serve(const std::string& kind, const std::map<std::string, std::string>& files) const;
  void ServeHen() const;  // of TestEvent.h

  std::shared_ptr<SampleServer> server;
};

}  // namespace vessa
