#pragma once

#include "app/Entrances.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// Place for the card of a feature between the pictures of a list. The entry's data is the FeaturePlace of the
// card.
class ListCardItem : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;

private:
  void ShowCard();

  Ref<SceneObject> m_scaleRoot;  // parent of the card; its scale fits the card to the width of this item
  FeaturePlace m_card;

  REFLECT_FIELDS_FROM(ListCardItem, ScrollViewItem, m_scaleRoot)
};

}  // namespace vessa
