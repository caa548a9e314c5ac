#include "activities/dig/OrderListComp.h"

#include <algorithm>

#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"

namespace vessa::dig {

using enum OrderListItemComp::OderStatus;

void OrderListItemComp::SetNumber(int number)
{
  m_title->SetText(std::to_string(number));
  m_title_cur->SetText(std::to_string(number));
}

void OrderListItemComp::SetStatus(OderStatus status)
{
  for (const auto& [look, shownIn] :
       {std::pair(m_lockObj.Get(), locked), {m_unlockObj.Get(), unlock}, {m_finishObj.Get(), completed}}) {
    look->SetActive(status == shownIn);
    look->SetScale(1);
    look->GetOrAdd<Group>().SetAlpha(1);
  }
}

void OrderListItemComp::AddComplete(Sequence& sequence, float at)
{
  Group& old = m_unlockObj->GetOrAdd<Group>();
  Group& done = m_finishObj->GetOrAdd<Group>();
  sequence.Insert(at, ScaleTo(*m_unlockObj, 1.15f, 0.16f))
      .Insert(at + 0.16f, ScaleTo(*m_unlockObj, 0.7f, 0.14f))
      .Insert(at + 0.16f, FadeTo(old, 0, 0.14f))
      .InsertCall(at + 0.16f,
                  [this, &done] {
                    m_finishObj->SetActive(true);
                    m_finishObj->SetScale(1.13f);
                    done.SetAlpha(0);
                  })
      .Insert(at + 0.161f, ScaleTo(*m_finishObj, 0.85f, 0.16f))
      .Insert(at + 0.161f, FadeTo(done, 1, 0.16f))
      .Insert(at + 0.32f, ScaleTo(*m_finishObj, 1, 0.14f));
}

void OrderListItemComp::AddUnlock(Sequence& sequence, float at)
{
  sequence
      .InsertCall(at,
                  [this] {
                    SetStatus(unlock);
                    m_unlockObj->SetScale(0.8f);
                  })
      .Insert(at + 0.001f, ScaleTo(*m_unlockObj, 1, 0.5f).With(Ease::OutBack));
}

void OrderListComp::SetCount(int boards)
{
  constexpr float least = 140;  // smallest distance between the centres of two items, in canvas units
  for (const Ref<OrderListItemComp>& item : std::exchange(m_items, {}))
    item->GetObject().DestroyNow();
  const float pitch = std::max(m_view->GetObject().GetRect().width / float(boards), least);
  m_steps->SetWidth(pitch * float(boards));
  for (int i = 0; i < boards; ++i) {
    OrderListItemComp* const item = Templates::Make("ui/DigStep", *m_steps)->Get<OrderListItemComp>();
    SceneObject& object = item->GetObject();
    object.SetPlace({.anchorMin = {0, 0.5f},
                     .anchorMax = {0, 0.5f},
                     .size = object.GetRect().Size(),
                     .position = Vec3(pitch * (float(i) + 0.5f), 0)});
    item->SetNumber(i + 1);
    m_items.push_back(item);
  }
  m_prgressBar->SetPlace({.anchorMin = {0, 0.5f},
                          .anchorMax = {0, 0.5f},
                          .pivot = {0, 0.5f},
                          .size = {pitch * float(boards - 1), m_prgressBar->GetRect().height},
                          .position = Vec3(pitch / 2, 0)});
}

float OrderListComp::GetProgress(int level) const
{
  const int last = int(m_items.size()) - 1;
  const int done = m_lags && level <= last ? level - 1 : level;
  return last < 1 ? 0 : std::clamp(float(done) / float(last), 0.0f, 1.0f);
}

void OrderListComp::SetProgress(float progress)
{
  m_prgressIcon->SetWidth(m_prgressBar->GetRect().width * progress);
}

void OrderListComp::SetStatuses(int level)
{
  for (int i = 0; i < int(m_items.size()); ++i)
    m_items[std::size_t(i)]->SetStatus(i < level ? completed : i == level ? unlock : locked);
}

// Returns the scroll position that centres this board, as far as the ends of the list allow.
float OrderListComp::GetPositionOf(int level) const
{
  const int shown = std::clamp(level, 0, int(m_items.size()) - 1);
  const float view = m_view->GetObject().GetRect().width;
  const float middle = view / 2 - m_items[std::size_t(shown)]->GetObject().GetPosition().x;
  return std::clamp(middle, std::min(view - m_steps->GetRect().width, 0.0f), 0.0f);
}

void OrderListComp::Show(int level)
{
  SetStatuses(level);
  SetProgress(GetProgress(level));
  m_view->StopMovement();
  m_view->SetContentPosition({GetPositionOf(level), 0});
}

Sequence OrderListComp::PlayNext(int level)
{
  m_view->AnimateTo({GetPositionOf(level), 0}, 0.5f);
  Sequence sequence = Tween();
  float at = 0;
  if (level < int(m_items.size())) {
    m_items[std::size_t(level)]->AddComplete(sequence, at);
    at += 0.46f;
  }
  const float from = GetProgress(level), to = GetProgress(level + 1);
  if (from != to) {
    sequence.Insert(at, NumberTo(from, to, 0.8f, [this](float progress) { SetProgress(progress); }));
    at += 0.8f;
  }
  if (level + 1 < int(m_items.size()))
    m_items[std::size_t(level + 1)]->AddUnlock(sequence, at);
  return sequence;
}

}  // namespace vessa::dig
