#include "paintview/ClickPaintViews.h"

#include <algorithm>

#include "config/Texts.h"
#include "engine/base/Format.h"
#include "framework/events/Painting.h"
#include "paint/ClickPaintRecord.h"
#include "paint/PaintSetting.h"
#include "paintview/BlockPanel.h"
#include "paintview/ClickPaintLogic.h"
#include "paintview/PaintViewHost.h"

namespace vessa {

void ClickPaintSlider::OnCreated()
{
  Subscribe(UIBridge::onClickPaintCollectEnergyChange, &ClickPaintSlider::OnEnergyChange);
  Subscribe(UIBridge::onPaintSettingChange_ClickPaint, &ClickPaintSlider::OnSettingChange);
}

// Returns the value of the bar, which stays full while the power-up is active.
static int GetShownEnergy()
{
  const auto record = PaintSetting::Get().record;
  if (!record)
    return 0;
  return record->ClickPaintIsOpen ? ClickPaintLogic::needCollectCount : record->CollectEnergyCount;
}

void ClickPaintSlider::Refresh(bool autoPlayEffect)
{
  constexpr float width = 620, narrowest = 54;
  const int energy = GetShownEnergy();
  const float share = float(energy) / ClickPaintLogic::needCollectCount;
  const int thousandths = energy * 1000 / ClickPaintLogic::needCollectCount;
  m_rect_front->SetWidth(energy < 1 ? 0 : std::max(width * share, narrowest));
  m_rect_front->SetActive(energy > 0);
  m_txt_prcess->SetText(DataHelper::LocalizeNumber(Format("{0}.{1}%", thousandths / 10, thousandths % 10)));
  if (share > process_record && autoPlayEffect) {
    m_effect->GetObject().SetActive(true);
    m_effect->Play();
  }
  process_record = share;
}

void ClickPaintDisplay::OnCreated()
{
  Subscribe(UIBridge::onClickPaintRemainCountChange, &ClickPaintDisplay::Refresh);
  Subscribe(UIBridge::onPaintSettingChange_ClickPaint, &ClickPaintDisplay::Reset);
  Subscribe(m_btn_normal_cancel->onClick, &ClickPaintDisplay::AskToCancel);
  Subscribe(m_btn_cancel_ok->onClick, &ClickPaintDisplay::Cancel);
  Subscribe(m_btn_cancel_cancel->onClick, &ClickPaintDisplay::Reset);
  Subscribe(m_btn_cancel_close->onClick, &ClickPaintDisplay::Reset);
}

void ClickPaintDisplay::Refresh()
{
  const auto record = PaintSetting::Get().record;
  m_count->Show(std::to_string(record ? record->RemainClickPaintCount : 0));
}

void ClickPaintDisplay::ShowCancel(bool isShown)
{
  Refresh();
  m_obj_cancel->SetActive(isShown);
  onCancelShown.Raise(isShown);
}

void ClickPaintDisplay::Cancel()
{
  ClickPaintLogic::Instance()->CancelClickPaint();
}

void PaintViewClickPaint::OnWindowInitEnd()
{
  m_resetHeight = m_reset->GetPosition().y;
}

void PaintViewClickPaint::OnWindowBeforeShow(UIWindowContextData*)
{
  OnCancelShown(false);
  constexpr const char* package = "FlipCard_Child";
  const bool isAllowed = PaintSetting::Get().CanUseClickPaintFunc;
  for (const auto& [content, path] :
       {std::pair(m_slider, "ui/PaintSlider"), {m_panel, "ui/ClickPaintDisplay"}, {m_ground, "ui/PaintBg"}}) {
    content->GetObject().SetActive(isAllowed);
    if (isAllowed)
      content->Show(package, path);
  }
  if (isAllowed) {
    SubscribeWhileShown(m_panel->onContent, &PaintViewClickPaint::OnPanel);
    SubscribeWhileShown(UIBridge::onPaintSettingChange_ClickPaint, &PaintViewClickPaint::OnSettingChange);
  }
  ClickPaintPanelDisplay(false);
}

void PaintViewClickPaint::OnWindowBeforeHide(UIWindowContextData*)
{
  m_slide.Kill();
  for (const auto& content : {m_slider, m_panel, m_ground})
    content->GetObject().SetActive(false);
}

void PaintViewClickPaint::OnPanel(SceneObject* const& panel)
{
  if (auto* const display = panel->Get<ClickPaintDisplay>())
    display->onCancelShown.Subscribe(this, &PaintViewClickPaint::OnCancelShown);
}

// While the question whether to end the power-up is shown, the button that resets the zoom stands above it,
// and the bar behind it is hidden, because its brush would stick out.
void PaintViewClickPaint::OnCancelShown(const bool& isShown)
{
  constexpr float higher = 90;
  m_reset->SetPosition({m_reset->GetPosition().x, m_resetHeight + (isShown ? higher : 0)});
  m_slider->GetObject().SetActive(!isShown);
}

void PaintViewClickPaint::ClickPaintPanelDisplay(bool animation)
{
  const auto record = PaintSetting::Get().record;
  m_isPanelShown = record && record->ClickPaintIsOpen;
  const float goal = m_isPanelShown ? 1 : 0;
  m_slide.Kill();
  if (!animation)
    return Place(goal);
  m_slide = Tween(m_share, goal, 1, [this](float share) { Place(share); });
  m_slide.OnComplete([] { PaintViewHost::Instance()->TopRightLayout(true); });
  if (!m_isPanelShown)
    PaintViewHost::Instance()->GetBlockPanel().SelectFirstItem(false);
}

void PaintViewClickPaint::Place(float share)
{
  m_share = share;
  const float width = GetObject().GetRect().width;
  m_palette->SetPosition({-width * share, m_palette->GetPosition().y});
  SceneObject& panel = m_panel->GetObject();
  panel.SetPosition({width * (1 - share), panel.GetPosition().y});
}

}  // namespace vessa
