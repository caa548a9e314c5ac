#pragma once

#include "activities/easter/EggPicture.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Dialog that shows a decorated egg on a card, to save or share it. It is opened with an EasterGameRecord.
class Panel_EasterEggDownAndShare : public DialogWindow {
public:
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  Ref<SceneObject> m_root, m_btn_close, m_btn_save, m_btn_share;
  Ref<EasterCard> m_card;
  EasterGameRecord m_egg;

  REFLECT_FIELDS_FROM(Panel_EasterEggDownAndShare, DialogWindow, m_root, m_btn_close, m_btn_save, m_btn_share,
                      m_card)
};

}  // namespace vessa
