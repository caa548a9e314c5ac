#include "picture/Panel_StoryFinish.h"

#include "framework/events/Finish.h"
#include "framework/events/Opening.h"

namespace vessa {

void Panel_StoryFinish::OnInitEnd()
{
  Panel_PaintFinish::OnInitEnd();
  m_storyBgComp->Init();
}

void Panel_StoryFinish::SetBtnStatus(const std::string& picName, bool isWallpaper)
{
  Panel_PaintFinish::SetBtnStatus(picName, isWallpaper);
  const bool hasMore = m_viewData.orgin_viewType != PicViewType::StoryDetail;
  m_btn_moreStory->GetObject().SetActive(hasMore);
  m_quietFace->SetActive(hasMore);
}

void Panel_StoryFinish::AdjustPicSizeAndFrame()
{
  if (!m_btn_moreStory->GetObject().IsActive())
    return Panel_PaintFinish::AdjustPicSizeAndFrame();
  DetailViewLayoutUtil::Layout layout = DetailViewLayoutUtil::story_twoBigBtn_Layout;
  if (m_isWallpaperPic)
    layout.buttonTop = layout.buttonSpace = 40;  // there is little space below a tall picture
  SetLayout(layout);
}

// Shorter than the usual animation, because the previous window has already shown the picture on the same
// background.
void Panel_StoryFinish::BaseDoEnterAniation(std::function<void()> onComplete)
{
  OnBeforeEnterAnimation(m_viewData.startRect.Get());
  m_image_frame->GetObject().SetScale(1);
  SceneObject& panel = m_finishPicPanel->GetObject();
  NewTransition()
      .Insert(0, MoveLocalTo(panel, {}, 0.1f))
      .Insert(0, engine::ScaleTo(panel, 1, 0.1f))
      .Insert(0, FadeTo(*m_canvasGroup_bg, 1, 0.1f))
      .Insert(0, FadeTo(*m_image_frame, 1, 0.1f))
      .Insert(0, FadeTo(*m_canvasGroup_Btns, 1, 1.5f))
      .SetEase(Ease::Linear)
      .OnComplete(std::move(onComplete));
}

void Panel_StoryFinish::OnClickButton(SceneObject& button)
{
  if (&button != &m_btn_moreStory->GetObject())
    return Panel_PaintFinish::OnClickButton(button);
  SendDetailBtnClickMsg(DetailBtnType::MoreStories);
  Exit(PaintFinishViewExitArgs::ExitReason::ClickMoreStoryExit);
}

}  // namespace vessa
