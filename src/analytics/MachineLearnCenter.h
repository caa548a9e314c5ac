#pragma once

#include <string>

#include "analytics/Values.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// These names are stored, so they can't change.
STATISTICS_VALUES(MLReturnState, yes, no, waiting, due, unKnown, error)

// Asks a prediction service whether this player will keep playing, and reports "yes" to analytics. Asks at
// each start and on each new day until the service gives a final answer.
class MachineLearnCenter : public SceneSingleton<MachineLearnCenter> {
public:
  static MLReturnState ParseResult(const std::string& body);

protected:
  void OnInit() override;

private:
  void Ask();
};

}  // namespace vessa
