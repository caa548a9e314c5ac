#pragma once

#include "activities/easter/EggDecorations.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"

namespace vessa {

// One colour, face or pattern in a SelectionCtrl. Colours and patterns are shown on a small egg.
class EggSelectItem : public Component {
public:
  void Init(SelectType type, int index);
  void ShowOn(const EggColor& color);  // shows the decoration in these colours
  void SetSelected(bool isSelected, bool animated);
  void RefreshMask();
  Event<int> onTouch;  // raised when the decoration is touched; argument: its index in the table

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

// Row of colours, faces or patterns, of which the player can choose one.
class SelectionCtrl : public Component {
public:
  // Shows the row with the selected decoration. Without animation the row also scrolls back to its start.
  void Show(int colorIndex, int selectedIndex, bool animated);
  void Refresh();  // updates which decorations are marked as locked behind a video
  Event<SelectType, int> onSelect;

private:
  void OnTouch(int index) { onSelect.Raise(m_type, index); }

  SelectType m_type{};
  std::vector<Ref<EggSelectItem>> m_items;
  Ref<SceneObject> m_row;

  REFLECT_FIELDS(SelectionCtrl, m_type, m_row)
};

}  // namespace vessa
