#include "data/ShowProxy.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "data/HeldProps.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"

namespace vessa {

void ShowProxy::Init()
{
  GameResponse::Common::onDataInitFinish.Subscribe(this, &ShowProxy::SyncAllData);
}

static bool IsShown(PropType type)
{
  return type >= PropType::Hint && type <= PropType::Bucket;
}

int ShowProxy::GetCount(PropType type) const
{
  return IsShown(type) ? m_counts[int(type)] : 0;
}

void ShowProxy::SetCount(PropType type, int count)
{
  const int shown = std::clamp(count, 0, DataHelper::GetPropCount(type));
  if (std::exchange(m_counts[int(type)], shown) != shown)
    GameResponse::Data::onShowProxyChanged.Raise({});
}

void ShowProxy::Add(PropType type, int count)
{
  if (IsShown(type))
    SetCount(type, m_counts[int(type)] + count);
}

void ShowProxy::Sync(PropType type)
{
  m_counts[int(type)] = DataHelper::GetPropCount(type);
  GameResponse::Data::onShowProxyChanged.Raise({});
}

void ShowProxy::SyncAllData()
{
  for (const PropType type : {PropType::Hint, PropType::VideoToken, PropType::Bucket})
    Sync(type);
}

void ShowProxy::Follow(const std::vector<PropCountChangedInfo>& changes)
{
  bool hasGrown = false;
  for (const PropCountChangedInfo& change : changes) {
    if (!IsShown(change.type))
      continue;
    const int growth = change.count_new - change.count_old;
    hasGrown |= growth > 0;
    if (growth < 0)
      SetCount(change.type, m_counts[int(change.type)] + growth);
  }
  if (hasGrown)
    CatchUp();
}

void ShowProxy::CatchUp()
{
  if (m_catchingUp.IsDone())
    m_catchingUp = SyncAtEndOfFrame(this).Start(this);
}

Routine ShowProxy::SyncAtEndOfFrame(ShowProxy* self)
{
  co_yield EndOfFrame{};
  if (!HeldProps::AreThere())
    self->SyncAllData();
}

}  // namespace vessa
