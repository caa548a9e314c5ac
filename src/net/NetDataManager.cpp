#include "net/NetDataManager.h"

#include "engine/files/Files.h"
#include "framework/events/Common.h"
#include "framework/events/Network.h"
#include "framework/tools/GameUtil.h"

namespace vessa {

void NetDataManager::OnInit()
{
  DataSets<ServerData>::Create();
  DataSets<ServerData>::Init();
  Subscribe(GameResponse::Common::onSecondTick, &NetDataManager::CheckNetwork);
}

// Raises an event when the network goes away or comes back. Lists and thumbnails then repeat failed requests.
void NetDataManager::CheckNetwork()
{
  const bool hadNetwork = std::exchange(m_hasNetwork, GameUtil::IsNetworkAvailable());
  if (m_hasNetwork != hadNetwork)
    GameResponse::Network::onNetworkStatusChanged.Raise(
        {m_hasNetwork ? NetworkStatus::Normal : NetworkStatus::None});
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

void NetDataManager::SaveSoon()
{
  if (m_answerSave.IsDone())
    m_answerSave = Run(SaveAnswers());
}

// Answers can arrive faster than the disk can write, so each save waits for the previous one.
Routine NetDataManager::SaveAnswers()
{
  co_yield EndOfFrame{};
  co_yield Until{&Files::IsIdle};
  using enum ServerData;
  for (const ServerData place : {Asset, BackupPicture, Picture, Daily, Feature, SelectSet, Banner, Event,
                                 SpecialConfig, Recommend, GalleryRecomHot, AdStrategy}) {
    if (IDataSet* const set = DataSets<ServerData>::Get(place))
      set->WriteToFile();
  }
}

Routine NetDataManager::WriteToFile()
{
  return DataSets<ServerData>::SpreadSave();
}

}  // namespace vessa
