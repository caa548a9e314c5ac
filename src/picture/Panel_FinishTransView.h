#pragma once

#include <optional>

#include "framework/events/Finish.h"
#include "picture/PicturePage.h"
#include "picture/StoryPage.h"
#include "ui/screen/GameSoundHelp.h"

namespace vessa {

// A picture of a story, just painted, with what the story tells of it. The finish screen comes after it. The
// context has "picName", and "isAPScene" if the picture moves.
class Panel_FinishTransView : public PicturePage {
public:
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData*) override { m_music.reset(); }
  void OnInitEnd() override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { GoOn(); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;

private:
  void GoOn();
  void OnFinishViewShown(const PaintFinishViewShowArgs&);

  Ref<StoryPage> m_page;
  Ref<Group> m_canvasGroup_Top;
  Ref<Button> m_btn_continue;
  std::string m_picName;
  std::optional<WantedBgm> m_music;

  REFLECT_FIELDS_FROM(Panel_FinishTransView, PicturePage, m_page, m_canvasGroup_Top, m_btn_continue)
};

}  // namespace vessa
