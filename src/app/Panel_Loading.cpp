#include "app/Panel_Loading.h"

#include "engine/drawing/Texture.h"
#include "net/NetFeatureConfig.h"

namespace vessa {

void Panel_Loading::OnInit()
{
  Subscribe(m_btn_back->onClick, &Panel_Loading::OnClickBack);
  m_storyBgComp->Init();
  m_progressBar->Init();
}

void Panel_Loading::OnBeforeShow(UIWindowContextData*)
{
  // Uploads twice as much texture data per frame as usual, so that the picture opens sooner. Longer frames
  // are hardly visible behind this window.
  Texture::SetUploadLimit(6 << 20);
  SetSkeletalActive(false);
  ResetLoad();
}

void Panel_Loading::OnAfterHide(UIWindowContextData*)
{
  Texture::SetUploadLimit(0);
  StopNetworkTipRoutine();
}

// Restores the usual limit here, too, as a window can be destroyed without being hidden.
void Panel_Loading::OnDestroyWindow()
{
  Texture::SetUploadLimit(0);
}

void Panel_Loading::SetFeatureInfo(const FeaturePicInfo* info)
{
  const bool isStory = info && info->type == FeatureThemeType::Books;
  m_storyBgComp->GetObject().SetActive(isStory);
  m_picTitle->SetImageText(isStory ? info->featurePicTile : "", true);
  m_preDes->SetImageText(isStory ? info->featureStoryDescBrief : "", true);
  const float height = m_preDes->GetPreferredSize(m_preDes->GetObject().GetRect().width).y;
  m_preDes->SetAlign(height > 150 ? Align::UpperLeft : Align::UpperCenter);
}

void Panel_Loading::ResetLoad()
{
  StopNetworkTipRoutine();
  SetProgress(0);
  SetBackBtnActive(false);
  SetNetworkTipActive(false);
  m_networkTip = Tween();
  m_networkTip.AppendInterval(5)
      .AppendCall([this] { SetBackBtnActive(true); })
      .AppendInterval(1)
      .AppendCall([this] { SetNetworkTipActive(true); });
}

void Panel_Loading::OnAndroidBackDown()
{
  if (m_btn_back->GetObject().IsActive())
    OnClickBack();
}

void Panel_Loading::OnClickBack()
{
  if (const auto handler = onBackBtnClickHandler)
    handler();
}

// Fades in above the lists. The content appears later, since it isn't needed if the picture opens quickly.
void Panel_Loading::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  m_bg->SetAlpha(0);
  m_content->SetAlpha(0);
  NewTransition()
      .Append(FadeTo(*m_bg, 1, 0.15f).With(Ease::OutQuad))
      .Insert(0.2f, FadeTo(*m_content, 1, 0.4f).With(Ease::InCubic));
  onComplete();
}

void Panel_Loading::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  NewTransition()
      .Append(FadeTo(*m_bg, 0, 0.4f))
      .Join(FadeTo(*m_content, 0, 0.4f))
      .SetEase(Ease::OutCubic)
      .OnComplete(std::move(onComplete));
}

}  // namespace vessa
