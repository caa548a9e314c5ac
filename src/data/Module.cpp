#include "data/FileIOErrorListener.h"
#include "data/PlayerDataProxy.h"
#include "data/ServerConfig.h"
#include "data/ShowProxy.h"
#include "data/UserPropDataProxy.h"
#include "framework/StartUp.h"

namespace vessa {

void RegisterData()
{
  StartUp::Fill<ServerConfig>(StartUpStep::ServerConfig);
  StartUp::Fill(StartUpStep::FileIOErrorListener, [] { FileIOErrorListener::Instance(); });
  DataSets<LocalData>::Fill<PlayerDataProxy>(LocalData::Player);
  DataSets<LocalData>::Fill<UserPropDataProxy>(LocalData::UserProp);
  DataSets<LocalData>::Fill<ShowProxy>(LocalData::ShowProxy);
}

}  // namespace vessa
