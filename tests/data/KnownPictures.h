#pragma once

#include <string>
#include <vector>

#include "engine/app/Application.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/ServerRecords.h"

namespace vessa {

// Gives pictures a record, as if the server had named them: nothing is kept of works that no catalogue knows.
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
