#include "net/NetFeatureDataProxy.h"

#include <algorithm>

#include "data/PathDefine.h"
#include "engine/Format.h"
#include "engine/Log.h"
#include "framework/events/Data.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"

namespace vessa {

namespace {

std::string GetFeaturePath()
{
  return PathDefine::GetNewConfigSavePath("__NetFeatureDataConfig");
}

std::string GetPicturePath()
{
  return PathDefine::GetNetPicConfigSavePath("__FeaturePictureConfig");
}

// What the archives hold.
struct NetFeatureDataInfo {
  std::vector<NetFeatureConfig> configList;
  std::vector<std::string> listIds;
  int version = 2;
};
REFLECT(NetFeatureDataInfo, configList, listIds, version)
struct NetFeaturePictureSaveData {
  std::vector<std::shared_ptr<FeaturePicture>> picList;
  std::vector<FeaturePicInfo> picInfoList;
};
REFLECT(NetFeaturePictureSaveData, picList, picInfoList)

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

NetFeatureDataProxy::Stored NetFeatureDataProxy::Read(bool isOldVersion)
{
  Stored stored;
  auto info =
      ReadArchive<NetFeatureDataInfo>(GetFeaturePath(), isOldVersion, "__NetFeatureDataConfigPrefKey");
  stored.order = std::move(info.listIds);
  for (NetFeatureConfig& config : info.configList) {
    const std::string id = config.featureId;
    if (info.version < 2 && std::ranges::find(stored.order, id) == stored.order.end())
      stored.order.push_back(id);
    if (!id.empty())
      stored.features.Put(id, [&](NetFeatureConfig& known) { known = std::move(config); });
  }
  auto data =
      ReadArchive<NetFeaturePictureSaveData>(GetPicturePath(), isOldVersion, "__FeaturePictureConfigPrefKey");
  stored.pictures.PutPictures(data.picList);
  for (const FeaturePicInfo& member : data.picInfoList) {
    if (!member.featureId.empty())
      stored.memberships.Put(member.picName, [&](FeaturePicInfo& known) { known = member; });
  }
  return stored;
}

void NetFeatureDataProxy::Load()
{
  LoadBeside(&Read, [this](Stored stored) {
    m_stored = std::move(stored);
    LoadFeatureConfigDataByPullDown({});
  });
}

void NetFeatureDataProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  const auto makeFeatures = [features = m_stored.features.GetWriter(), order = m_stored.order] {
    std::string json = "{\"configList\":[";
    features(json);
    return json + "],\"listIds\":" + ToJson(order) + ",\"version\":2}";
  };
  const auto makePictures = [pictures = m_stored.pictures.GetWriter(),
                             memberships = m_stored.memberships.GetWriter()] {
    std::string json = "{\"picList\":[";
    pictures(json);
    json += "],\"picInfoList\":[";
    memberships(json);
    return json + "],\"version\":1}";
  };
  Files::Save(GetFeaturePath(), makeFeatures, Files::Previous::Keep);
  Files::Save(GetPicturePath(), makePictures, Files::Previous::Keep);
}

void NetFeatureDataProxy::LoadFeatureConfigDataByPullDown(Answer onFinish)
{
  RequestPage(0, LoadType::RefreshAll, std::move(onFinish));
}

void NetFeatureDataProxy::LoadFeatureConfigDataByScrollUp(Answer onFinish)
{
  RequestPage(int(m_stored.order.size()), LoadType::Add, std::move(onFinish));
}

void NetFeatureDataProxy::RequestPage(int offset, LoadType loadType, Answer onFinish)
{
  const auto answer = [this, onFinish = std::move(onFinish)](NetLoadResponseType result) {
    if (onFinish)
      onFinish(result);
  };
  if (m_isLoading || m_isEnd) {
    const auto reason = m_isLoading ? NetLoadResponseType::Loading : NetLoadResponseType::DataIsEnd;
    PostToMain(this, [answer, reason] { answer(reason); });
    return;
  }
  m_isLoading = true;
  NetConfigDataLoader::RequestFeatureConfig(this, offset, loadType,
                                            [this, answer](NetLoadResponseType result) {
                                              m_isLoading = false;
                                              answer(result);
                                            });
}

void NetFeatureDataProxy::RequestTargetFeatureConfig(const std::string& featureId, Answer onFinish)
{
  NetConfigDataLoader::RequestTargetFeatureConfig(this, featureId, std::move(onFinish));
}

void NetFeatureDataProxy::OnFinishLoadFeatureConfig(const FinishLoadFeatureConfigArgs& args)
{
  if (!IsDone())
    return;
  m_isEnd = args.isEnd;
  if (args.loadType == LoadType::RefreshAll) {
    m_stored.order.clear();
    m_isNeedRequestData = false;
  }
  for (const TempData_FeatureConfig& record : args.featureList) {
    if (record.featureId.empty())
      continue;
    TakeFeature(record);
    m_stored.order.push_back(record.featureId);
  }
  MarkDirty();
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
  m_stored.features.Put(record.featureId, [&](NetFeatureConfig& config) {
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
  m_stored.memberships.Put(record.picName, [&](FeaturePicInfo& info) {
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

NetFeatureDataProxy::Configs NetFeatureDataProxy::GetFeatureConfigList() const
{
  Configs configs;
  for (const std::string& id : m_stored.order) {
    if (auto config = GetFeatureConfig(id))
      configs.push_back(std::move(config));
  }
  return configs;
}

}  // namespace vessa
