#include "activities/common/RewardBubble.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/Group.h"
#include "engine/scene/Templates.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

void RewardBubble::Show(SceneObject& gift, const PlayerRewards& rewards)
{
  const BaseWindow* const window = gift.GetAbove<BaseWindow>();
  if (rewards.IsEmpty() || !window)
    return;
  RewardBubble& bubble = *Templates::Make("ui/RewardBubble", window->GetObject())->Get<RewardBubble>();
  for (const RewardItem::RewardData& item : rewards.GetItems())
    Templates::Make("ui/RewardBubbleItem", *bubble.m_card)->Get<RewardItem>()->Refresh(item);
  bubble.PlaceAbove(gift);
  Group& group = *bubble.GetObject().Get<Group>();
  group.SetAlpha(0);
  bubble.GetObject().SetScale(0.8f);
  bubble.Tween()
      .Join(FadeTo(group, 1, 0.15f))
      .Join(ScaleTo(bubble.GetObject(), 1, 0.25f).With(Ease::OutBack));
}

// Places the bubble above the gift, with its tail pointing at the gift. The card moves sideways if it would
// otherwise leave the screen.
void RewardBubble::PlaceAbove(const SceneObject& gift)
{
  constexpr float margin = 24;
  const auto corners = gift.GetWorldCorners();
  GetObject().SetWorldPosition((corners[1] + corners[2]) * 0.5f);
  const float room = GetObject().GetParent()->GetRect().width / 2 - m_card->GetRect().width / 2 - margin;
  const float place = GetObject().GetLocalPosition().x;
  m_card->SetPosition({std::clamp(place, -room, std::max(room, -room)) - place, m_card->GetPosition().y});
}

void RewardBubble::OnFrame()
{
  const auto& touches = Input::GetTouches();
  if (std::ranges::find(touches, TouchPhase::Began, &Touch::phase) != touches.end())
    GetObject().Destroy();
}

}  // namespace vessa
