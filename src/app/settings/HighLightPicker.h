#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollArea.h"
#include "framework/Engine.h"
#include "ui/buttons/HighLightExampleComp.h"

namespace vessa {

// One way to mark the rooms of the selected colour.
class HighLightSelectItem : public Component {
public:
  void OnCreated() override;
  void SetStatus(int index);  // selected if it is its own

  std::function<void(int index)> btnHandle;
  int CurIndex = 0;  // UI index, see HighLightExampleComp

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

// All of them side by side, one of which is selected.
class HighLightPicker : public Component {
public:
  void OnCreated() override;
  void Select(int index);
  int GetCurIndex() const { return m_curIndex; }

  std::function<void(int index)> onSelect;  // another one has been touched

  static int GetStoredIndex();
  static void Store(int index);  // the painting screen hears of another one

private:
  void OnItemSelect(int index);

  Ref<ScrollArea> m_scrollRect;
  float m_scrollStep = 1 / 7.0f;  // how far the list scrolls for each item
  int m_curIndex = 0;

  REFLECT_FIELDS(HighLightPicker, m_scrollRect, m_scrollStep)
};

}  // namespace vessa
