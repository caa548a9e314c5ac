#include "data/DailyRewardDataProxy.h"
#include "data/DataManager.h"
#include "data/DataSaver.h"
#include "data/FacebookEventDataProxy.h"
#include "data/FileIOErrorListener.h"
#include "data/PlayerDataProxy.h"
#include "data/PreloadPictureManager.h"
#include "data/ShowProxy.h"
#include "data/UserPropDataProxy.h"
#include "framework/StartUp.h"

namespace vessa {

void RegisterData()
{
  StartUp::Fill<DataCacheManager>(StartUpStep::DataCacheManager);
  StartUp::Fill<DataManager>(StartUpStep::DataManager);
  StartUp::Fill<DataSaver>(StartUpStep::DataSaver);
  StartUp::Fill<PreloadPictureManager>(StartUpStep::PreloadPictureManager);
  StartUp::Fill(StartUpStep::FileIOErrorListener, [] { FileIOErrorListener::Instance(); });
  DataSets<LocalData>::Fill<PlayerDataProxy>(LocalData::Player);
  DataSets<LocalData>::Fill<UserPropDataProxy>(LocalData::UserProp);
  DataSets<LocalData>::Fill<ShowProxy>(LocalData::ShowProxy);
  DataSets<LocalData>::Fill<FacebookEventDataProxy>(LocalData::FacebookEvent);
  DataSets<LocalData>::Fill<DailyRewardDataProxy>(LocalData::DailyReward);
}

}  // namespace vessa
