#pragma once

#include "framework/SceneSingleton.h"

namespace vessa {

struct FinishLoadGroupConfigArgs;

// The server can ask for another icon of the game. Phones end a program whose icon changes, so that waits
// until the game quits.
class ChangeIconCenter : public SceneSingleton<ChangeIconCenter> {
public:
  static constexpr char kChangeIconKey[] = "app_icon";

  bool ChangeIcon() const;  // true: the phone now ends the program

private:
  void OnInit() override;
  void OnFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args);

  int m_curIconId = 0;

  REFLECT_FIELDS(ChangeIconCenter)
};

}  // namespace vessa
