#include "activities/dig/OrderTargetListComp.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"

namespace vessa::dig {

void TargetListItem::SetSprite(const std::string& sprite)
{
  m_grayIcon->SetSprite(sprite);
  m_normalIcon->SetSprite(sprite);
}

void TargetListItem::SetFound(bool isFound)
{
  m_grayIcon->GetObject().SetActive(!isFound);
  m_normalIcon->GetObject().SetActive(isFound);
  m_check->SetActive(isFound);
}

void TargetListItem::PlayFound()
{
  SetFound(true);
  m_check->SetScale(0);
  Tween().Append(ScaleTo(*m_check, 1, 0.3f).With(Ease::OutBack));
}

void OrderTargetListComp::Show(const DigGame& game, const DigBoard& board)
{
  for (const Ref<TargetListItem>& item : std::exchange(m_items, {}))
    item->GetObject().DestroyNow();
  for (const DigThing& thing : board.things) {
    TargetListItem* const item = Templates::Make("ui/DigTarget", *m_list)->Get<TargetListItem>();
    item->SetSprite(thing.sprite);
    item->SetFound(game.IsFound(thing));
    m_items.push_back(item);
  }
}

}  // namespace vessa::dig
