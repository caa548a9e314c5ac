#include "picture/Panel_FinishTransView.h"

#include "framework/events/Finish.h"

namespace vessa {

void Panel_FinishTransView::OnInitEnd()
{
  Subscribe(UIBridge::onPaintFinishViewAfterShow, &Panel_FinishTransView::OnFinishViewShown);
}

void Panel_FinishTransView::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const picName = OpenedWith<std::string>(showData, "picName");
  m_picName = picName ? *picName : "";
  TakePicture();
  PlacePicture(DetailViewLayoutUtil::GetNormalPicLayOut(m_isWallpaperPic).picture);
  m_page->Show(m_picName, m_isWallpaperPic);
  m_music.emplace("test_bgm_02");  // the same music as on the painting and finish screens
}

void Panel_FinishTransView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  OnBeforeEnterAnimation(nullptr);
  m_canvasGroup_Top->SetAlpha(0);
  PlayEntrance(std::move(onComplete)).Insert(1, FadeTo(*m_canvasGroup_Top, 1, 1.5f).With(Ease::Linear));
}

void Panel_FinishTransView::OnClickButton(SceneObject& button)
{
  if (&button == &m_btn_continue->GetObject())
    GoOn();
}

void Panel_FinishTransView::GoOn()
{
  if (IsShown() && !IsLock())
    UIBridge::onFinishTransViewReadyExit.Raise(
        {.picName = m_picName, .picRect = &m_finishPicPanel->GetObject()});
}

void Panel_FinishTransView::OnFinishViewShown()
{
  if (IsShown())
    Hide(false);
}

}  // namespace vessa
