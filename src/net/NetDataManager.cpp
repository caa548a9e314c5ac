#include "net/NetDataManager.h"

#include "framework/events/Common.h"

namespace vessa {

void NetDataManager::OnInit()
{
  DataSets<ServerData>::Create();
  DataSets<ServerData>::Init();
}

void NetDataManager::LoadData()
{
  Run(DoLoadData(this));
}

Routine NetDataManager::DoLoadData(NetDataManager* self)
{
  GameResponse::Common::onNetDataInitStart.Raise({});
  const Routine load = DataSets<ServerData>::Load();
  co_yield load;
  GameResponse::Common::onNetDataInitFinish.Raise({});
  self->m_isDone = true;
}

void NetDataManager::Save()
{
  DataSets<ServerData>::Save();
}

Routine NetDataManager::WriteToFile()
{
  return DataSets<ServerData>::SpreadSave();
}

}  // namespace vessa
