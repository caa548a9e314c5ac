#include "data/ShowProxy.h"

#include "data/DataHelper.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"

namespace vessa {

void ShowProxy::Init()
{
  GameResponse::Common::onDataInitFinish.Subscribe(this, &ShowProxy::OnDataInitFinish);
  GameResponse::Data::onSyncShowProxy.Subscribe(this, &ShowProxy::OnSyncShowProxy);
}

static bool IsShown(PropType type)
{
  return type >= PropType::Hint && type <= PropType::Bucket;
}

int ShowProxy::GetCount(PropType type) const
{
  return IsShown(type) ? m_counts[int(type)] : 0;
}

void ShowProxy::Add(PropType type, int count)
{
  if (!IsShown(type))
    return;
  int& shown = m_counts[int(type)];
  if (DataHelper::GetPropCount(type) - shown < count)
    return Sync(type);
  shown += count;
  if (count != 0)
    GameResponse::Data::onShowProxyChanged.Raise({});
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

void ShowProxy::OnSyncShowProxy(const SyncShowProxyArgs& args)
{
  if (args.onlyHint)
    Sync(PropType::Hint);
  else if (args.onlyToken)
    Sync(PropType::VideoToken);
  else if (args.onlyBucket)
    Sync(PropType::Bucket);
  else
    SyncAllData();
}

}  // namespace vessa
