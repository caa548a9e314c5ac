#include "ui/buttons/ProgressBars.h"

#include <cmath>

#include "config/Texts.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/scene/ClipArea.h"
#include "paint/PaintSetting.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/screen/UITools.h"

namespace vessa {

using UITools::SetShownWidth;

void SimpleProgressBar::SetFillAmount(float fillAmount)
{
  m_fillAmount = std::clamp(fillAmount, 0.0f, 1.0f);
  SetShownWidth(*m_mask, m_fillAmount * m_totalWidth);
}

void CustomProgressBar::SetFillAmount(float fillAmount)
{
  m_fillAmount = std::clamp(fillAmount, 0.0f, 1.0f);
  const bool isFull = m_fillAmount >= 1;
  m_imgBar->GetObject().SetActive(!isFull);
  m_fullImgBar->GetObject().SetActive(isFull);
  SetShownWidth((isFull ? m_fullImgBar : m_imgBar)->GetObject(), m_fillAmount * m_rtBg->GetRect().width);
}

void ProgressBar::OnInit()
{
  ResetFrontBarWidth();
}

void ProgressBar::ResetFrontBarWidth()
{
  SetShownWidth(m_img_frontBar->GetObject(), m_img_backBar->GetObject().GetRect().width);
}

void ProgressBar::SetProgress(float progress)
{
  Resize(progress);
  SetProgressText(progress);
}

void ProgressBar::SetProgress(int curCount, int totalCount)
{
  Resize(totalCount > 0 ? float(curCount) / float(totalCount) : 0);
  SetProgressText(curCount, totalCount);
}

void ProgressBar::Resize(float progress)
{
  m_progress = progress;
  ShowShare(std::clamp(progress, 0.0f, 1.0f));
}

void ProgressBar::ShowShare(float share)
{
  SetShownWidth(*m_mask, m_img_frontBar->GetObject().GetRect().width * share);
}

void ProgressBar::OnBeforeShow()
{
  BaseUIComponent::OnBeforeShow();
  const bool isDark = PaintSetting::Get().CanUseClickPaintFunc || DataHelper::IsDarkMode();
  constexpr Color grey{67 / 255.0f, 67 / 255.0f, 67 / 255.0f, 1};
  if (m_lb_percent)
    m_lb_percent->SetColor(isDark ? Color() : grey);
}

void ProgressBar_Pro::OnInit()
{
  ProgressBar::OnInit();
  if (ClipArea* const clip = m_mask->Get<ClipArea>())
    clip->SetEnabled(false);
}

void ProgressBar_Pro::ShowShare(float share)
{
  SetShownWidth(m_img_frontBar->GetObject(), GameUtil::GetUICanvasSize().x * share);
}

void ProgressBar::SetProgressText(float progress)
{
  SetText(std::to_string(int(std::floor(progress * 100))) + "%");
}

void ProgressBar::SetProgressText(int curCount, int totalCount)
{
  SetText(std::to_string(curCount) + "/" + std::to_string(totalCount));
}

void ProgressBar::SetText(const std::string& text)
{
  if (m_lb_percent)
    m_lb_percent->SetText(text);
}

void UIMaskClipProgressBar::SetValue(float value)
{
  if (value == m_progressValue)
    return;
  m_progressValue = std::clamp(value, 0.0f, 1.0f);
  if (m_foreground && m_progressStartPos && m_progressEndPos)
    m_foreground->SetWorldPosition(
        Lerp(m_progressStartPos->GetWorldPosition(), m_progressEndPos->GetWorldPosition(), m_progressValue));
}

void UIProgressBar::SetProgress(float progress)
{
  m_progress = progress;
  Update();
}

std::string UIProgressBar::GetTextStr() const
{
  return DataHelper::LocalizeNumber(Format("{0:P2}", m_progress));
}

void UIProgressBar::Update()
{
  if (m_bgRectTrans && m_barRectTrans) {
    const Vec2 whole = m_bgRectTrans->GetRect().Size(), now = m_barRectTrans->GetRect().Size();
    Vec2 size = m_barRectTrans->GetPlace().size;
    if (m_axis == Axis::Horizontal)
      size.x += GetImageProgress() * whole.x - now.x;
    else
      size.y += GetImageProgress() * whole.y - now.y;
    m_barRectTrans->SetSize(size);
  }
  if (m_txt_percent)
    m_txt_percent->SetText(GetTextStr());
}

}  // namespace vessa
