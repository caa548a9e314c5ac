#pragma once

#include <vector>

#include "framework/SceneSingleton.h"

namespace engine {
class Button;
}

namespace vessa {

class ScaleButton;

// The times of buttons: how long they rest after a click, and when a press is a long one.
class ButtonManager : public SceneSingleton<ButtonManager> {
public:
  // Until then the button answers nothing; whether it is interactable stays its owner's business.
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
