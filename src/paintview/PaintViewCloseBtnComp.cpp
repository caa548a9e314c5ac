#include "paintview/PaintViewCloseBtnComp.h"

#include "data/ServerConfigHelper.h"
#include "engine/base/Clock.h"
#include "framework/CInput.h"
#include "paint/PaintController.h"
#include "paintview/PaintDragCtrl.h"

namespace vessa {

static constexpr float closeScale = 2, pause = 5;

void PaintViewCloseBtnComp::OnPaintViewShow()
{
  m_canHide = ServerConfigHelper::Has_Return_Btn_Hide_Test();
  m_isZoomIn = false;
  ShowBtn();
}

void PaintViewCloseBtnComp::OnPaintViewReadyExit()
{
  m_canHide = m_isZoomIn = m_isNeedCheckShowBtn = false;
  m_btn->GetObject().SetActive(false);
}

void PaintViewCloseBtnComp::ShowBtn()
{
  m_isNeedCheckShowBtn = false;
  m_btn->GetObject().SetActive(true);
}

void PaintViewCloseBtnComp::WaitWithoutButton()
{
  m_isNeedCheckShowBtn = true;
  m_lastTouchTime = 0;
  m_btn->GetObject().SetActive(false);
}

void PaintViewCloseBtnComp::SetZoomIn(bool isZoomIn)
{
  if (std::exchange(m_isZoomIn, isZoomIn) == isZoomIn)
    return;
  if (isZoomIn)
    WaitWithoutButton();
  else
    ShowBtn();
}

void PaintViewCloseBtnComp::OnFrame()
{
  const auto* const drag = m_canHide ? PaintController::Instance()->GetSide<PaintDragCtrl>() : nullptr;
  if (!drag)
    return;
  SetZoomIn(drag->GetScale() >= closeScale);
  if (!m_isZoomIn)
    return;
  if (!CInput::IsMouseButtonPressing())
    m_lastTouchTime += Clock::FrameTime();
  else if (!m_btn->IsPressed())
    WaitWithoutButton();
  if (m_isNeedCheckShowBtn && m_lastTouchTime >= pause)
    ShowBtn();
}

}  // namespace vessa
