#pragma once

#include "framework/SceneSingleton.h"

namespace vessa {

struct FinishLoadGroupConfigArgs;

// Changes the game's icon on the phone if the server asks for another one. Phones end a program whose icon
// changes, so the change waits until the game quits.
class ChangeIconCenter : public SceneSingleton<ChangeIconCenter> {
public:
  static constexpr char kChangeIconKey[] = "app_icon";

  bool ChangeIcon() const;  // changes the icon; returns true if the phone is going to end the program

private:
  void OnInit() override;
  void OnFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args);

  int m_curIconId = 0;

  REFLECT_FIELDS(ChangeIconCenter)
};

}  // namespace vessa
