#pragma once

#include <optional>

#include "picture/PicturePage.h"
#include "picture/StoryPage.h"
#include "ui/screen/GameSoundHelp.h"

namespace vessa {

// Shows a story's picture that was just painted, with the part of the story that belongs to it. The finish
// screen follows. Context data: "picName".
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
  void OnFinishViewShown();

  Ref<StoryPage> m_page;
  Ref<Group> m_canvasGroup_Top;
  Ref<Button> m_btn_continue;
  std::string m_picName;
  std::optional<WantedBgm> m_music;

  REFLECT_FIELDS_FROM(Panel_FinishTransView, PicturePage, m_page, m_canvasGroup_Top, m_btn_continue)
};

}  // namespace vessa
