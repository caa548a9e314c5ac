#pragma once

#include <functional>
#include <string>

#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "sdk/CallbackSlot.h"

namespace vessa {

// A bubble that says what something is. There is one at a time, which everybody can use.
class IntroduceMaskCtrl : public Component {
public:
  // From now on this is the one. The function hears of touches on its layer.
  void Init(Ref<const Tracked> owner, std::function<void()> clickAction);
  static void ShowIntroduceMask(const std::string& text, Vec3 position);  // in the world
  static void HideIntroduceMask();

  void Show(const std::string& text, Vec3 position);
  void Hide();

private:
  void OnClick() { m_clickBtnAct.Call(); }

  Ref<Text> m_IntroduceMaskText;
  Ref<SceneObject> m_Trans;  // the bubble
  Ref<Button> m_ClickBtn;
  CallbackSlot<> m_clickBtnAct;

  REFLECT_FIELDS(IntroduceMaskCtrl, m_IntroduceMaskText, m_Trans, m_ClickBtn)
};

}  // namespace vessa
