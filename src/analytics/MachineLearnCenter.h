#pragma once

#include <string>

#include "analytics/Values.h"
#include "framework/SceneSingleton.h"

namespace vessa {

STATISTICS_VALUES(MLReturnState, yes, no, waiting, due, unKnown, error)  // the names are stored

// Asks a service whether this player will stay, once a run and day until it knows, and reports a yes.
class MachineLearnCenter : public SceneSingleton<MachineLearnCenter> {
public:
  static MLReturnState ParseResult(const std::string& body);

protected:
  void OnInit() override;

private:
  template <class Args>
  void AskAfter(const Args&)
  {
    Ask();
  }
  void Ask();
};

}  // namespace vessa
