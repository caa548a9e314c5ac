#include "net/NetSelectSetDataProxy.h"

#include "data/ArchiveWriter.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "framework/events/Data.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"

namespace vessa {

static std::string GetSelectSetPath()
{
  return PathDefine::GetNetPicConfigSavePath("__NetSelectSetDataConfig");
}

// Content of the file that stores the picture sets.
struct NetSelectSetSaveData {
  std::vector<NetSelectSetConfig> configList;
  std::vector<std::shared_ptr<SelectSetPicture>> picList;
  std::vector<std::string> setIdList;
  int version = 1;
};
REFLECT(NetSelectSetSaveData, configList, picList, setIdList, version)

void NetSelectSetDataProxy::Init()
{
  using namespace GameResponse::NetLoad;
  onFinishLoadSelectSetConfig.Subscribe(this, &NetSelectSetDataProxy::OnFinishLoadSelectSetConfig);
  onFinishLoadTargetSelectSetConfig.Subscribe(this,
                                              &NetSelectSetDataProxy::OnFinishLoadTargetSelectSetConfig);
}

NetSelectSetDataProxy::Stored NetSelectSetDataProxy::Read(bool)
{
  NetSelectSetSaveData data;
  LoadArchive(GetSelectSetPath(), data);
  Stored stored{.order = std::move(data.setIdList)};
  for (NetSelectSetConfig& set : data.configList) {
    const std::string id = set.id;
    stored.configs.Put(id, [&set](NetSelectSetConfig& known) { known = std::move(set); });
  }
  stored.pictures.PutPictures(data.picList);
  return stored;
}

void NetSelectSetDataProxy::Load()
{
  LoadBeside(&Read, [this](Stored stored) {
    m_stored = std::move(stored);
    AskEachDay("SelectSet");
  });
}

void NetSelectSetDataProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  using Archive = NetSelectSetSaveData;
  Files::Save(GetSelectSetPath(),
              ArchiveWriter(Archive{.setIdList = m_stored.order})
                  .With(&Archive::configList, m_stored.configs)
                  .With(&Archive::picList, m_stored.pictures),
              Files::Previous::Spare);
}

void NetSelectSetDataProxy::Request(int offset, LoadType loadType, Answer onFinish)
{
  NetConfigDataLoader::RequestSelectSetConfig(this, offset, loadType, std::move(onFinish));
}

void NetSelectSetDataProxy::OnFinishLoadSelectSetConfig(const FinishLoadSelectSetConfigArgs& args)
{
  if (!IsDone())
    return;
  std::vector<std::string> ids;
  for (const TempData_SelectSetConfig& record : args.setList) {
    if (TakeSet(record))
      ids.push_back(record.id);
  }
  TakePage(args.isEnd, args.loadType, ids);
  GameResponse::Data::onSelectSetConfigChanged.Raise({});
}

void NetSelectSetDataProxy::OnFinishLoadTargetSelectSetConfig(const FinishLoadTargetSelectSetConfigArgs& args)
{
  if (!IsDone() || !args.setConfig || !TakeSet(*args.setConfig))
    return;
  MarkDirty();
  GameResponse::Data::onSelectSetConfigChanged.Raise({});
}

bool NetSelectSetDataProxy::TakeSet(const TempData_SelectSetConfig& record)
{
  if (record.id.empty()) {
    Log::Error("AddOrModifySelectSetConfig, id is null");
    return false;
  }
  NetSelectSetConfig set{.id = record.id,
                         .type = record.isFeature,
                         .unlockDate = record.unlockDate,
                         .startNewTime = record.newStartDate,
                         .endNewTime = record.newEndDate,
                         .title = record.titleKey,
                         .des = record.descKey,
                         .listPic = record.listPic,
                         .detailPic = record.detailPic};
  for (const TempData_GalleryPicture& picture : record.pics) {
    m_stored.pictures.Put(picture.picName, [&](SelectSetPicture& known) { known.Copy(picture); });
    set.picList.push_back(picture.picName);
  }
  m_stored.configs.Put(record.id, [&set](NetSelectSetConfig& known) { known = std::move(set); });
  return true;
}

}  // namespace vessa
