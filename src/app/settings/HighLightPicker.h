#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollArea.h"
#include "framework/Engine.h"
#include "ui/buttons/HighLightExampleComp.h"

namespace vessa {

// One of the patterns that can mark the regions of the selected colour.
class HighLightSelectItem : public Component {
public:
  void OnCreated() override;
  void SetStatus(int index);  // marks the item as selected if "index" is its own

  std::function<void(int index)> btnHandle;
  int CurIndex = 0;  // UI index of the item's pattern, see HighLightExampleComp

private:
  void OnClick() { btnHandle(CurIndex); }

  Ref<Button> m_btn;
  Ref<Graphic> m_bg;
  Ref<HighLightExampleComp> m_sample;
  Ref<SceneObject> m_selectedObj;
  StyleColor m_selectColor = Color(Color32(154, 91, 213));
  StyleColor m_normalColor = Color(Color32(255, 255, 255));

  REFLECT_FIELDS(HighLightSelectItem, CurIndex, m_btn, m_bg, m_sample, m_selectedObj, m_selectColor,
                 m_normalColor)
};

// The list of all patterns that can mark the regions of the selected colour.
class HighLightPicker : public Component {
public:
  void OnCreated() override;
  void Select(int index);
  int GetCurIndex() const { return m_curIndex; }

  std::function<void(int index)> onSelect;  // called when the player selects another pattern

  static int GetStoredIndex();
  static void Store(int index);  // saves the pattern and informs the painting screen if it has changed

private:
  void OnItemSelect(int index);

  Ref<ScrollArea> m_scrollRect;
  float m_scrollStep = 1 / 7.0f;  // how far the list scrolls per item; 1 is the whole list
  int m_curIndex = 0;

  REFLECT_FIELDS(HighLightPicker, m_scrollRect, m_scrollStep)
};

}  // namespace vessa
