#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Button.h"
#include "framework/Engine.h"

namespace vessa {

// The button beside it opens the settings, on whatever screen it is.
class GameSettingBtn : public Component {
public:
  void OnCreated() override { Subscribe(GetObject().Get<Button>()->onClick, &GameSettingBtn::OnClick); }

private:
  void OnClick();

  REFLECT_FIELDS(GameSettingBtn)
};

}  // namespace vessa
