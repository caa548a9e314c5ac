#pragma once

#include "app/settings/FoldOutComp.h"
#include "app/settings/HighLightPicker.h"
#include "framework/events/Painting.h"
#include "ui/buttons/HighLightExampleComp.h"

namespace vessa {

struct PaintHighlightTextureIndexSelectArgs;

// Foldable list in the settings, with all patterns that can mark the regions of the selected colour while
// painting. A click on a pattern takes effect at once.
class HighLightSelectComp : public FoldOutComp {
protected:
  void OnInit() override;
  void OnBeforeShow() override;
  float GetContentHeight() override { return m_orgin_height; }

private:
  Ref<HighLightPicker> m_picker;
  float m_orgin_height = 0;

  REFLECT_FIELDS_FROM(HighLightSelectComp, FoldOutComp, m_picker)
};

// Row in the settings that shows the present pattern for the regions of the selected colour. A click opens or
// closes the list of patterns.
class HighLightSetItem : public BaseUIComponent {
public:
  std::function<void()> btnHandler;

protected:
  void OnInit() override;
  void OnBeforeShow() override;

private:
  void OnBtnClick();
  void OnSelected(const PaintHighlightTextureIndexSelectArgs& args);

  Ref<Button> m_btn;
  Ref<HighLightExampleComp> m_highLightExampleComp;
  Ref<HighLightSelectComp> m_selectComp;

  REFLECT_FIELDS_FROM(HighLightSetItem, BaseUIComponent, m_btn, m_highLightExampleComp, m_selectComp)
};

}  // namespace vessa
