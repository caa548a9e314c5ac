#pragma once

#include <functional>

#include "engine/widgets/Button.h"
#include "framework/ScreenOpeners.h"
#include "gallery/tabs/TabFade.h"

namespace vessa {

REFLECT_ENUM(PaintTagType, notFinish, finished, favorite, album)

// Button for one page of the player's own pictures: unfinished, finished or liked ones.
class NewPaintedTagComp : public Component {
public:
  void Init(std::function<void(PaintTagType)> action);
  void SetSelect(PaintTagType currentType, bool animate);
  PaintTagType GetType() const { return m_type; }
  bool IsSelected() const { return m_selectImg->IsEnabled(); }

private:
  void OnClick();

  Ref<Button> m_btn;
  Ref<Text> m_obj_selected, m_obj_unSelect;
  Ref<Image> m_selectImg;
  PaintTagType m_type{};
  std::function<void(PaintTagType)> m_clickHandle;
  TabFade m_fade;

  REFLECT_FIELDS(NewPaintedTagComp, m_btn, m_obj_selected, m_obj_unSelect, m_selectImg, m_type)
};

}  // namespace vessa
