/*
 * Makes the saved banner slides available at once and then asks the server for new ones. The
 * slides arrive through the event to which Init() subscribes, while the callback of the request
 * only reports the result. Usable slides replace the whole list and are saved soon afterwards.
 */
#include "net/NetBannerDataProxy.h"

#include <optional>

#include "data/PathDefine.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"

namespace vessa {

static std::string GetBannerPath()
{
  return PathDefine::GetNewConfigSavePath("__NetBannerDataProxy");
}

// Content of the file that stores the banner slides.
struct BannerDataInfo {
  std::vector<NetBannerConfig> configList;
};
REFLECT(BannerDataInfo, configList)

void NetBannerDataProxy::Init()
{
  GameResponse::NetLoad::onFinishLoadBannerConfig.Subscribe(this,
                                                            &NetBannerDataProxy::OnFinishLoadBannerConfig);
}

void NetBannerDataProxy::Load()
{
  BannerDataInfo stored;
  LoadArchive(GetBannerPath(), stored, true);
  // Comes before the question, so that the stored slides can't overwrite an answer.
  m_banners = std::move(stored.configList);
  m_question.Ask("Banner", 30, [this](auto onAnswer) {
    NetConfigDataLoader::RequestBannerConfig(this, std::move(onAnswer));
  });
  SetDone();
}

void NetBannerDataProxy::WriteToFile()
{
  if (!IsDirty())
    return;
  ClearDirty();
  SaveArchive(GetBannerPath(), BannerDataInfo{m_banners}, true);
}

const std::vector<NetBannerConfig>* NetBannerDataProxy::GetNetBannerConfigList() const
{
  return m_banners.empty() ? nullptr : &m_banners;
}

// The comparison is exact, so "Show" isn't recognized. The server's "otherlink" stands for
// outerWebLink. An unknown text gives an empty result and a warning in the log.
static std::optional<NetBannerType> ReadType(const std::string& text)
{
  constexpr std::pair<std::string_view, NetBannerType> types[] = {
      {"show", NetBannerType::show},
      {"innerlink", NetBannerType::innerlink},
      {"outerlink", NetBannerType::outerlink},
      {"otherlink", NetBannerType::outerWebLink},
  };
  for (const auto& [name, type] : types) {
    if (name == text)
      return type;
  }
  Log::Warning(Format("bannerType parse fail {0}", text));
  return {};
}

void NetBannerDataProxy::OnFinishLoadBannerConfig(const FinishLoadBannerConfigArgs& args)
{
  std::vector<NetBannerConfig> banners;
  for (const TempData_BannerConfig& banner : args.tempBannerList) {
    if (const auto type = ReadType(banner.bannerType))
      banners.push_back({banner.id, banner.action, *type, banner.titleKey, banner.descKey, banner.picId,
                         banner.buttonColor, banner.buttonKey});
  }
  // Of three slides with one unknown type, the other two replace the old list. If no type is
  // known, the list and the file stay as they are.
  if (banners.empty())
    return;
  m_banners = std::move(banners);
  SaveSoon();
}

}  // namespace vessa
