#pragma once

#include <functional>
#include <string>

#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "sdk/CallbackSlot.h"

namespace vessa {

// Bubble with a short explanation. There is only one at a time, which all screens share.
class IntroduceMaskCtrl : public Component {
public:
  // Makes this object the shared bubble. clickAction is called when the layer behind the bubble is touched.
  void Init(Ref<const Tracked> owner, std::function<void()> clickAction);
  static void ShowIntroduceMask(const std::string& text, Vec3 position);  // position in world space
  static void HideIntroduceMask();

  void Show(const std::string& text, Vec3 position);
  void Hide();

private:
  void OnClick() { m_clickBtnAct.Call(); }

  Ref<Text> m_IntroduceMaskText;
  Ref<SceneObject> m_Trans;  // object of the bubble
  Ref<Button> m_ClickBtn;
  CallbackSlot<> m_clickBtnAct;

  REFLECT_FIELDS(IntroduceMaskCtrl, m_IntroduceMaskText, m_Trans, m_ClickBtn)
};

}  // namespace vessa
