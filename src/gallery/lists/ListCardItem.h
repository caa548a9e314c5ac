#pragma once

#include "app/Entrances.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// The place of a feature's card among the pictures. Its entry carries the card's FeaturePlace.
class ListCardItem : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;

private:
  void ShowCard();

  Ref<SceneObject> m_scaleRoot;  // as large as the design's cards
  FeaturePlace m_card;

  REFLECT_FIELDS_FROM(ListCardItem, ScrollViewItem, m_scaleRoot)
};

}  // namespace vessa
