#pragma once

#include <vector>

#include "framework/SceneSingleton.h"

namespace engine {
class Button;
}

namespace vessa {

class ScaleButton;

// Blocks buttons for a moment after a click, and detects long presses of ScaleButtons.
class ButtonManager : public SceneSingleton<ButtonManager> {
public:
  // Ignores touches of the button for this many seconds. Its look doesn't change.
  void AddClickInterval(Button& button, float interval);
  void AddLongPressItem(ScaleButton& button, float time);
  void RemoveLongPressItem(ScaleButton& button);

  void OnFrame() override;

private:
  struct PressBtnItem {
    Ref<ScaleButton> btn;
    float timer = 0;
    float interval = 0;
  };

  void OnInit() override {}

  std::vector<PressBtnItem> m_longPressBtnList;

  REFLECT_FIELDS(ButtonManager)
};

}  // namespace vessa
