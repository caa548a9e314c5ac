#include "net/NetFeatureDataProxy.h"

#include <algorithm>
#include <tuple>

#include "data/ArchiveWriter.h"
#include "data/PathDefine.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/events/Data.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"

namespace vessa {

namespace {

std::string GetFeaturePath()
{
  return PathDefine::GetNewConfigSavePath("__NetFeatureDataConfig");
}

std::string GetFeaturePicturePath()
{
  return PathDefine::GetNetPicConfigSavePath("__FeaturePictureConfig");
}

// Contents of the file GetFeaturePath(): the collections and the order in which they are listed.
struct NetFeatureDataInfo {
  std::vector<NetFeatureConfig> configList;
  std::vector<std::string> listIds;
  int version = 2;
};
REFLECT(NetFeatureDataInfo, configList, listIds, version)
// Contents of the file GetFeaturePicturePath(): the pictures of all collections, and the collection of each
// picture.
struct NetFeaturePictureSaveData {
  std::vector<std::shared_ptr<FeaturePicture>> picList;
  std::vector<FeaturePicInfo> picInfoList;
  int version = 1;
};
REFLECT(NetFeaturePictureSaveData, picList, picInfoList, version)

std::vector<FeatureGroupInfo> ReadGroups(const std::string& text)
{
  std::vector<FeatureGroupInfo> groups;
  std::string reason;
  JsonValue json;
  if (!text.empty() && !FromJson(text, json, &reason))
    Log::Error(Format("ParseToFeatureGroupInfos failed: {0}, groupInfo:{1}", reason, text));
  json.ReadInto(groups);
  std::ranges::stable_sort(groups, std::greater(), &FeatureGroupInfo::order);
  return groups;
}

void CopyScalars(const TempData_FeatureConfig& record, NetFeatureConfig& config)
{
  config.featureId = record.featureId;
  config.showPicRow = record.showPicRow;
  config.order = record.rowOrder;
  config.listPicHeight = record.listPicHeight;
  config.isShowProcess = record.isShowProcess != 0;
  config.type = record.type;
  config.unlockDate = record.unlockDate;
  config.expireDate = record.expireDate;
  config.title = record.titleKey;
  config.describe = record.descKey;
  config.listPic = record.listPic;
  config.detailPic = record.detailPic;
  config.outerLink = record.outerLink;
  config.authorPic = record.authorPic;
  config.authorName = record.authorName;
  config.badgePic = record.badgePic;
  config.featureLength = record.featureLength;
}

}  // namespace

void NetFeatureDataProxy::Init()
{
  using namespace GameResponse::NetLoad;
  onFinishLoadFeatureConfig.Subscribe(this, &NetFeatureDataProxy::OnFinishLoadFeatureConfig);
  onFinishLoadTargetFeatureConfig.Subscribe(this, &NetFeatureDataProxy::OnFinishLoadTargetFeatureConfig);
}

auto NetFeatureDataProxy::Read(bool isOldVersion) -> std::pair<Stored, Memberships>
{
  Stored stored;
  Memberships memberships;
  auto info =
      ReadArchive<NetFeatureDataInfo>(GetFeaturePath(), isOldVersion, "__NetFeatureDataConfigPrefKey");
  stored.order = std::move(info.listIds);
  for (NetFeatureConfig& config : info.configList) {
    const std::string id = config.featureId;
    if (info.version < 2 && std::ranges::find(stored.order, id) == stored.order.end())
      stored.order.push_back(id);
    if (!id.empty())
      stored.configs.Put(id, [&](NetFeatureConfig& known) { known = std::move(config); });
  }
  auto data = ReadArchive<NetFeaturePictureSaveData>(GetFeaturePicturePath(), isOldVersion,
                                                     "__FeaturePictureConfigPrefKey");
  stored.pictures.PutPictures(data.picList);
  for (const FeaturePicInfo& member : data.picInfoList) {
    if (!member.featureId.empty())
      memberships.Put(member.picName, [&](FeaturePicInfo& known) { known = member; });
  }
  return {std::move(stored), std::move(memberships)};
}

void NetFeatureDataProxy::Load()
{
  LoadBeside(&Read, [this](std::pair<Stored, Memberships> read) {
    std::tie(m_stored, m_memberships) = std::move(read);
    AskEachDay("Feature");
  });
}

void NetFeatureDataProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  using Features = NetFeatureDataInfo;
  using Pictures = NetFeaturePictureSaveData;
  Files::Save(
      GetFeaturePath(),
      ArchiveWriter(Features{.listIds = m_stored.order}).With(&Features::configList, m_stored.configs),
      Files::Previous::Spare);
  Files::Save(GetFeaturePicturePath(),
              ArchiveWriter(Pictures())
                  .With(&Pictures::picList, m_stored.pictures)
                  .With(&Pictures::picInfoList, m_memberships),
              Files::Previous::Spare);
}

void NetFeatureDataProxy::Request(int offset, LoadType loadType, Answer onFinish)
{
  NetConfigDataLoader::RequestFeatureConfig(this, offset, loadType, std::move(onFinish));
}

void NetFeatureDataProxy::OnFinishLoadFeatureConfig(const FinishLoadFeatureConfigArgs& args)
{
  if (!IsDone())
    return;
  std::vector<std::string> ids;
  for (const TempData_FeatureConfig& record : args.featureList) {
    if (record.featureId.empty())
      continue;
    TakeFeature(record);
    ids.push_back(record.featureId);
  }
  TakePage(args.isEnd, args.loadType, ids);
  GameResponse::Data::onFeatureConfigChanged.Raise({});
}

void NetFeatureDataProxy::OnFinishLoadTargetFeatureConfig(const FinishLoadTargetFeatureConfigArgs& args)
{
  if (!IsDone() || !args.featureConfig)
    return;
  if (args.featureConfig->featureId.empty()) {
    Log::Error("__OnFinishLoadTargetFeatureConfig, featureId is null");
    return;
  }
  TakeFeature(*args.featureConfig);
  MarkDirty();
  GameResponse::Data::onFeatureConfigChanged.Raise({});
}

void NetFeatureDataProxy::TakeFeature(const TempData_FeatureConfig& record)
{
  for (const TempData_FeaturePicture& picture : record.pics) {
    m_stored.pictures.Put(picture.picName, [&](FeaturePicture& known) { known.Copy(picture); });
    AddOrModifyFeaturePicInfo(picture);
  }
  m_stored.configs.Put(record.featureId, [&](NetFeatureConfig& config) {
    CopyScalars(record, config);
    config.groupInfos = ReadGroups(record.groupInfo);
    if (!record.featureRewards.empty())
      config.rewardList = record.featureRewards;
    config.picList.clear();
    for (const TempData_FeaturePicture& picture : record.pics) {
      if (picture.picName != record.rewardPicName)
        config.picList.push_back(picture.picName);
    }
  });
}

void NetFeatureDataProxy::AddOrModifyFeaturePicInfo(const TempData_BasePicture& record)
{
  if (!IsDone() || record.featureId.empty())
    return;
  const auto type = record.featureType == 2 ? FeatureThemeType::Books : FeatureThemeType::Picture;
  m_memberships.Put(record.picName, [&](FeaturePicInfo& info) {
    info = {record.picName,
            record.featureId,
            type,
            record.featureBadgePic,
            record.featureStoryDescBrief,
            record.featureStoryDesc,
            record.featurePicName};
  });
  MarkDirty();
}

}  // namespace vessa
