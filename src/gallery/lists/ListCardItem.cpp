#include "gallery/lists/ListCardItem.h"

#include "app/FeatureButton.h"
#include "framework/events/Screens.h"

namespace vessa {

void ListCardItem::OnInit()
{
  ScrollViewItem::OnInit();
  Subscribe(UIBridge::onFeaturePlacesChanged, &ListCardItem::ShowCard);
}

void ListCardItem::OnRefreshData(int, const std::any& data)
{
  m_card = std::any_cast<const FeaturePlace&>(data);
  m_scaleRoot->SetScale(GetObject().GetRect().width / m_scaleRoot->GetRect().width);
  ShowCard();
}

// Creates the card, or removes it if its feature has nothing to show. A card that is scrolled out of view is
// kept.
void ListCardItem::ShowCard()
{
  const bool isShown = !m_card.templateName.empty() && m_card.CanShow();
  FeatureButton::ShowAll(
      *m_scaleRoot, isShown ? std::vector<const FeaturePlace*>{&m_card} : std::vector<const FeaturePlace*>());
}

}  // namespace vessa
