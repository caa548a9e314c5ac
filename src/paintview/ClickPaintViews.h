#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"
#include "ui/pictures/PackageContent.h"
#include "ui/texts/Figure.h"
#include "ui/windows/WindowListener.h"

namespace vessa {

// Views of the "click paint" power-up (see ClickPaintLogic). Their templates are in the event's package.

// A bar that shows the progress towards the next power-up.
class ClickPaintSlider : public Component {
public:
  void OnEnabled() override { Refresh(false); }
  void OnCreated() override;
  void Refresh(bool autoPlayEffect);

private:
  void OnEnergyChange() { Refresh(true); }
  void OnSettingChange() { Refresh(false); }

  Ref<SceneObject> m_rect_front;
  Ref<ClipPlayer> m_effect;
  Ref<Text> m_txt_prcess;
  float process_record = 0;

  REFLECT_FIELDS(ClickPaintSlider, m_rect_front, m_effect, m_txt_prcess)
};

// A panel that replaces the palette while any touch paints. Shows how many rooms the power-up can still
// paint.
class ClickPaintDisplay : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override { Reset(); }
  void Reset() { ShowCancel(false); }
  Event<bool> onCancelShown;  // whether the panel is asking if the power-up shall end

private:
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

// Shows the bar and the panel on the painting screen if the picture has the power-up, and slides between the
// palette and the panel.
class PaintViewClickPaint : public WindowListener {
public:
  bool IsPanelShown() const { return m_isPanelShown; }

  void OnWindowInitEnd() override;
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
  float m_resetHeight = 0;  // place of m_reset in the template
  float m_share = 0;        // position of the slide: 0 shows the palette, 1 the panel

  REFLECT_FIELDS_FROM(PaintViewClickPaint, WindowListener, m_palette, m_reset, m_slider, m_panel, m_ground)
};

}  // namespace vessa
