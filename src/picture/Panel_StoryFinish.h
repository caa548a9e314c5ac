#pragma once

#include "picture/Panel_FinishView.h"
#include "ui/screen/StoryBgComp.h"

namespace vessa {

// The finish screen for pictures of a story. A button leads back to the story, unless the player has come
// from there.
class Panel_StoryFinish : public Panel_PaintFinish {
public:
  void OnInitEnd() override;
  void OnClickButton(SceneObject& button) override;

protected:
  void AdjustPicSizeAndFrame() override;
  void SetBtnStatus(const std::string& picName, bool isWallpaper) override;
  void BaseDoEnterAniation(std::function<void()> onComplete) override;

private:
  Ref<StoryBgComp> m_storyBgComp;
  Ref<Button> m_btn_moreStory;
  Ref<SceneObject> m_quietFace;  // plainer look of the "continue" button while the story button is shown

  REFLECT_FIELDS_FROM(Panel_StoryFinish, Panel_PaintFinish, m_storyBgComp, m_btn_moreStory, m_quietFace)
};

}  // namespace vessa
