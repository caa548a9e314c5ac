#include "collections/CollectionLinks.h"

#include <algorithm>

#include "analytics/PictureEvents.h"
#include "app/InnerLinkHelper.h"
#include "data/DataHelper.h"
#include "data/ServerConfigHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetSelectSetConfig.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

using Source = StatisticsHelper::Sences_FeatureFunner;

static Source GetSource(InnerLinkSourceType type)
{
  switch (type) {
    case InnerLinkSourceType::banner:
      return Source::banner;
    case InnerLinkSourceType::deeplink:
      return Source::deeplink;
    case InnerLinkSourceType::notification:
      return Source::notification;
    case InnerLinkSourceType::bulletin:
      return Source::popup_window;
    case InnerLinkSourceType::news:
      return Source::events;
  }
  return Source::deeplink;
}

const ScreenOpeners::ShowCollection& GetCollectionOpener(const std::string& id)
{
  return NetDataHelper::GetFeatureType(id) == FeatureThemeType::Books ? ScreenOpeners::ShowFeatureStory
                                                                      : ScreenOpeners::ShowFeatureTheme;
}

static BaseWindow* Show(const ScreenOpeners::ShowCollection& show, const std::string& id,
                        InnerLinkSourceType source)
{
  return dynamic_cast<BaseWindow*>(
      show({.id = id, .source = GetSource(source), .playAnimation = true, .autoGetReward = true}));
}

static InnerLinkHelper::PlaceState MakeState(Vec2Int progress, const std::vector<std::string>& pictures,
                                             DateTime since)
{
  return {.finished = progress.x,
          .pictures = progress.y,
          .isBegun = progress.x > 0 || std::ranges::any_of(pictures, &DataHelper::IsPictureHasPainted),
          .since = since};
}

static InnerLinkHelper::PlaceState GetFeatureState(const std::string& id)
{
  const NetFeatureConfig* const config = NetDataHelper::GetNetFeatureConfig(id);
  return config ? MakeState(NetDataHelper::GetFeatureFinishProgress(config, false), config->picList,
                            config->unlockDate)
                : InnerLinkHelper::PlaceState();
}

static InnerLinkHelper::PlaceState GetSetState(const std::string& id)
{
  const NetSelectSetConfig* const config = NetDataHelper::GetSelectSetConfig(id);
  return config ? MakeState(NetDataHelper::GetSelectSetFinishProgress(config, false), config->picList,
                            config->unlockDate)
                : InnerLinkHelper::PlaceState();
}

void FillCollectionLinks()
{
  const auto canOpen = [](const std::string& id) { return !id.empty(); };
  const auto openFeature = [](const std::string& id, InnerLinkSourceType source) {
    return Show(GetCollectionOpener(id), id, source);
  };
  const auto openStory = [](const std::string& id, InnerLinkSourceType source) {
    return Show(ScreenOpeners::ShowFeatureStory, id, source);
  };
  const auto openSet = [](const std::string& id, InnerLinkSourceType source) {
    return Show(ScreenOpeners::ShowLastPictureSet, id, source);
  };
  InnerLinkHelper::Fill(BannerInnerGotoType::page_feature, {canOpen, openFeature, nullptr, &GetFeatureState});
  InnerLinkHelper::Fill(BannerInnerGotoType::page_story, {canOpen, openStory, nullptr, &GetFeatureState});
  InnerLinkHelper::Fill(BannerInnerGotoType::page_Set,
                        {canOpen, openSet, &ServerConfigHelper::GetSelectedTestStatus, &GetSetState});
}

}  // namespace vessa
