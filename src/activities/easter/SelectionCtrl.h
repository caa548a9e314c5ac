#pragma once

#include "activities/easter/EggDecorations.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"

namespace vessa {

// A decoration in its row: a small egg that shows what the touch would bring.
class EggSelectItem : public Component {
public:
  void Init(SelectType type, int index);
  void ShowOn(const EggColor& color);  // patterns and faces, on the shell that the egg has now
  void SetSelected(bool isSelected, bool animated);
  void RefreshMask();
  Event<int> onTouch;  // with its place in the table

  void OnCreated() override;

private:
  void OnClick() { onTouch.Raise(m_index); }
  void ShowSelected(float share);

  SelectType m_type{};
  int m_index = 0;
  bool m_selected = false;
  float m_selectedShare = 0;
  Sequence m_tweener;
  std::shared_ptr<const EggDecorations> m_table = EggDecorations::Load();
  Ref<SceneObject> m_body, m_egg, m_card, m_chosen, m_mask_ad;
  Ref<Image> m_frame, m_shell, m_dipped, m_first, m_second, m_patch, m_face;

  REFLECT_FIELDS(EggSelectItem, m_body, m_egg, m_card, m_chosen, m_mask_ad, m_frame, m_shell, m_dipped,
                 m_first, m_second, m_patch, m_face)
};

// A row of colours, faces or patterns. One of them can be chosen.
class SelectionCtrl : public Component {
public:
  void Show(int colorIndex, int selectedIndex, bool animated);  // without animation it begins at its start
  void Refresh();                                               // what a video has opened is free
  Event<SelectType, int> onSelect;

private:
  void OnTouch(int index) { onSelect.Raise(m_type, index); }

  SelectType m_type{};
  std::vector<Ref<EggSelectItem>> m_items;
  Ref<SceneObject> m_row;

  REFLECT_FIELDS(SelectionCtrl, m_type, m_row)
};

}  // namespace vessa
