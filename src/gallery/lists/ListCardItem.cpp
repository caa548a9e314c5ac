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

// The card stays ready while it is out of view, as long as its feature has anything to show.
void ListCardItem::ShowCard()
{
  const bool isShown = !m_card.templateName.empty() && m_card.CanShow();
  FeatureButton::ShowAll(
      *m_scaleRoot, isShown ? std::vector<const FeaturePlace*>{&m_card} : std::vector<const FeaturePlace*>());
}

}  // namespace vessa
