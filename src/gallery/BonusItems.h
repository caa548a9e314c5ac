#pragma once

#include "engine/widgets/Button.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// The heading of the class "Bonus", as large as a picture. It opens the game's social page, where there is
// one.
class FaceBookListItem : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;

private:
  void OnClick();

  Ref<SceneObject> m_scaleRoot;
  Ref<Button> m_btn;
  Ref<SceneObject> m_card;  // the surface of what can be touched

  REFLECT_FIELDS_FROM(FaceBookListItem, ScrollViewItem, m_scaleRoot, m_btn, m_card)
};

// That class before anything has been won: its button leads to a feature that brings prizes.
class BonusEmptyItem : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;

private:
  void OnClick();

  std::string m_entrance;  // that feature's template among the entrances
  Ref<Button> m_go;

  REFLECT_FIELDS_FROM(BonusEmptyItem, ScrollViewItem, m_entrance, m_go)
};

}  // namespace vessa
