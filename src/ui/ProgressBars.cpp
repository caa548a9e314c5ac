#include "ui/ProgressBars.h"

#include <cmath>

#include "engine/Format.h"
#include "ui/UITools.h"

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
  SetShownWidth(*m_mask, m_img_frontBar->GetObject().GetRect().width * progress);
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

void UIProgressBar::SetProgress(float progress)
{
  m_progress = progress;
  Update();
}

std::string UIProgressBar::GetTextStr() const
{
  return Format("{0:P2}", m_progress);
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
