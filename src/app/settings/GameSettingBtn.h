#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Button.h"
#include "framework/Engine.h"

namespace vessa {

// Opens the settings when the Button on the same object is clicked.
class GameSettingBtn : public Component {
public:
  void OnCreated() override { Subscribe(GetObject().Get<Button>()->onClick, &GameSettingBtn::OnClick); }

private:
  void OnClick();

  REFLECT_FIELDS(GameSettingBtn)
};

}  // namespace vessa
