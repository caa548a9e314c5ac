#pragma once

#include <string>
#include <vector>

#include "engine/app/Application.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/ServerRecords.h"

namespace vessa {

// Adds pictures to the catalogue, as if the server had sent them. The game doesn't record paintings of
// pictures that are in no catalogue.
inline void MakeKnown(const std::vector<std::string>& names)
{
  if (!NetBackupPictureDataProxy::Get()) {
    DataSets<ServerData>::Fill<NetBackupPictureDataProxy>(ServerData::BackupPicture);
    DataSets<ServerData>::Create();
    DataSets<ServerData>::Init();
    NetBackupPictureDataProxy::Get()->Load();
    Application::Current()->StepUntil([] { return NetBackupPictureDataProxy::Get()->IsDone(); });
  }
  FinishLoadPictureConfigArgs answer{MultiPicFromType::SyncPic};
  for (const std::string& name : names)
    answer.picList.emplace_back().picName = name;
  GameResponse::NetLoad::onFinishLoadPictureConfig.Raise(answer);
}

}  // namespace vessa
