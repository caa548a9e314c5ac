#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"
#include "ui/pictures/PackageContent.h"
#include "ui/texts/Figure.h"
#include "ui/windows/WindowListener.h"

namespace vessa {

// Its three templates come with the package of the event.

// How near the next free rooms are.
class ClickPaintSlider : public Component {
public:
  void OnEnabled() override { Refresh(false); }
  void OnCreated() override;
  void Refresh(bool autoPlayEffect);

private:
  void OnEnergyChange(const int&) { Refresh(true); }
  void OnSettingChange() { Refresh(false); }

  Ref<SceneObject> m_rect_front;
  Ref<ClipPlayer> m_effect;
  Ref<Text> m_txt_prcess;
  float process_record = 0;

  REFLECT_FIELDS(ClickPaintSlider, m_rect_front, m_effect, m_txt_prcess)
};

// Stands where the colours were, as long as any touch paints.
class ClickPaintDisplay : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override { Reset(); }
  void Reset() { ShowCancel(false); }
  Event<bool> onCancelShown;  // whether it asks if the player wants to end it

private:
  void OnRemainCountChange(const int&) { Refresh(); }
  void Refresh();
  void ShowCancel(bool isShown);
  void AskToCancel() { ShowCancel(true); }
  void Cancel();

  Ref<SceneObject> m_obj_cancel;
  Ref<Figure> m_count;
  Ref<Button> m_btn_normal_cancel, m_btn_cancel_ok, m_btn_cancel_cancel, m_btn_cancel_close;

  REFLECT_FIELDS(ClickPaintDisplay, m_obj_cancel, m_count, m_btn_normal_cancel, m_btn_cancel_ok,
                 m_btn_cancel_cancel, m_btn_cancel_close)
};

// On the painting window: shows both where the picture has the power-up, and lets them and the palette take
// turns.
class PaintViewClickPaint : public WindowListener {
public:
  bool IsPanelShown() const { return m_isPanelShown; }

  void OnWindowBeforeShow(UIWindowContextData* data) override;
  void OnWindowBeforeHide(UIWindowContextData* data) override;

private:
  void OnSettingChange() { ClickPaintPanelDisplay(true); }
  void OnPanel(SceneObject* const& panel);
  void OnCancelShown(const bool& isShown);
  void ClickPaintPanelDisplay(bool animation);
  void Place(float share);

  Ref<SceneObject> m_palette, m_reset;
  Ref<PackageContent> m_slider, m_panel, m_ground;
  bool m_isPanelShown = false;
  Sequence m_slide;
  float m_share = 0;  // 0: the palette; 1: the panel

  REFLECT_FIELDS_FROM(PaintViewClickPaint, WindowListener, m_palette, m_reset, m_slider, m_panel, m_ground)
};

}  // namespace vessa
