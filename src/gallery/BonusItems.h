#pragma once

#include "engine/widgets/Button.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// First entry of the picture class "Bonus", as large as a picture. A click opens the game's social page, if
// there is one.
class FaceBookListItem : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;

private:
  void OnClick();

  Ref<SceneObject> m_scaleRoot;
  Ref<Button> m_btn;
  // Background that makes the item look clickable. Hidden if there is no social page.
  Ref<SceneObject> m_card;

  REFLECT_FIELDS_FROM(FaceBookListItem, ScrollViewItem, m_scaleRoot, m_btn, m_card)
};

// Shown in the picture class "Bonus" while the player hasn't won any picture. Its button opens a feature that
// has prizes.
class BonusEmptyItem : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;

private:
  void OnClick();

  std::string m_entrance;  // template name of the feature's entrance
  Ref<Button> m_go;

  REFLECT_FIELDS_FROM(BonusEmptyItem, ScrollViewItem, m_entrance, m_go)
};

}  // namespace vessa
