#include "ads/InnerVideoDataProxy.h"

#include <algorithm>

#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "framework/events/Common.h"
#include "net/NetLoader.h"
#include "net/NetUrlDefine.h"
#include "sdk/AppPackages.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"

namespace vessa {

namespace {

// An app and the videos that advertise it. Catalogues are lists of these records.
struct RewardVideoConfig {
  std::string packageName;
  std::string androidUrl;
  std::vector<std::string> videoName;
};
REFLECT(RewardVideoConfig, packageName, androidUrl, videoName)

constexpr char shippedFolder[] = "Builtin/InnerVideo/";

// Whether the app with this package name is installed. Returns nothing if the app is unknown.
std::optional<bool> IsInstalled(const std::string& packageName)
{
  using enum AppType;
  for (const AppType app : {Facebook, Emberlyn, Sowfield, Knotwick, Tessary, Lumidel}) {
    if (!packageName.empty() && AppPackageInfo::GetPackageName(app) == packageName)
      return SDKManager::Instance()->IsInstallApp(app);
  }
  return {};
}

std::string FindFilm(const std::string& name)
{
  const std::string downloaded = PathDefine::GetInnerVideoPath(name);
  return Files::Exists(downloaded) ? downloaded : Resources::FindFile(shippedFolder + name + ".mp4");
}

}  // namespace

InnerVideoDataProxy* InnerVideoDataProxy::Get()
{
  return DataSets<LocalData>::Get<InnerVideoDataProxy>(LocalData::InnerVideo);
}

void InnerVideoDataProxy::Init()
{
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this,
                                                           &InnerVideoDataProxy::OnRefreshNetGlobalConfig);
}

void InnerVideoDataProxy::Load()
{
  SetCatalogue(Resources::ReadBytes(std::string(shippedFolder) + "config.json").value_or(""));
}

void InnerVideoDataProxy::OnRefreshNetGlobalConfig()
{
  SetCatalogue(ServerConfigHelper::GetConfig("inner_reward_video").value_or(""));
  DeleteUnlisted();
  DownloadNext();
}

void InnerVideoDataProxy::SetCatalogue(const std::string& text)
{
  m_catalogue.clear();
  m_waiting.clear();
  m_missing.clear();
  std::vector<RewardVideoConfig> apps;
  if (!text.empty() && !FromJson(text, apps))
    Log::Error("The list of the game's own video ads can't be read: " + text.substr(0, 200));
  for (const RewardVideoConfig& app : apps) {
    const std::optional<bool> isInstalled = IsInstalled(app.packageName);
    // Skips unknown apps and apps without a link. On iOS all are skipped, because the links lead to the
    // Android store.
    if (!isInstalled || app.androidUrl.empty() || GameUtil::IsIOS())
      continue;
    for (const std::string& name : app.videoName) {
      if (!SafeName(name).empty() && !Find(name))
        m_catalogue.push_back({name, app.androidUrl, *isInstalled, FindFilm(name)});
    }
  }
  for (const InnerVideo& film : m_catalogue) {
    if (!film.path.empty())
      m_waiting.push_back(film.name);
    else if (film.name != m_loading)
      m_missing.push_back(film.name);
  }
  Announce();
}

void InnerVideoDataProxy::DeleteUnlisted() const
{
  const std::string folder = PathDefine::GetInnerVideoPath("any");
  for (const std::string& file : Files::List(folder.substr(0, folder.rfind('/')), ".mp4")) {
    const std::string path = PathDefine::GetInnerVideoPath(file.substr(0, file.rfind('.')));
    if (std::ranges::find(m_catalogue, path, &InnerVideo::path) == m_catalogue.end())
      Files::Delete(path);
  }
}

InnerVideo* InnerVideoDataProxy::Find(const std::string& name)
{
  const auto film = std::ranges::find(m_catalogue, name, &InnerVideo::name);
  return film == m_catalogue.end() ? nullptr : &*film;
}

void InnerVideoDataProxy::Announce()
{
  const bool isReady = HasWaitVideo();
  if (std::exchange(m_wasReady, isReady) != isReady)
    GameResponse::Common::onAdReadyChanged.Raise(isReady, UICustomAdType::InnerVideoAd);
}

std::optional<InnerVideo> InnerVideoDataProxy::Take()
{
  if (m_waiting.empty())
    return {};
  auto next =
      std::ranges::find_if(m_waiting, [this](const std::string& name) { return !Find(name)->isInstall; });
  if (next == m_waiting.end())
    next = m_waiting.begin();
  const InnerVideo film = *Find(*next);
  m_waiting.erase(next);
  Announce();
  return film;
}

void InnerVideoDataProxy::PutBack(const std::string& name)
{
  const InnerVideo* const film = Find(name);
  if (!film || film->path.empty() || std::ranges::count(m_waiting, name) > 0)
    return;
  m_waiting.push_back(name);
  Announce();
}

void InnerVideoDataProxy::Drop(const std::string& name)
{
  std::erase(m_waiting, name);  // a new catalogue may have added the video again while it was playing
  Announce();
  InnerVideo* const film = Find(name);
  if (!film || film->path != PathDefine::GetInnerVideoPath(name))
    return;
  Files::Delete(film->path);
  film->path.clear();
}

// Downloads missing videos one after the other. A failed download is repeated when the next catalogue
// arrives.
void InnerVideoDataProxy::DownloadNext()
{
  if (!m_loading.empty() || m_missing.empty())
    return;
  m_loading = m_missing.front();
  m_missing.pop_front();
  NetLoader::Load(NetUrlDefine::GetInnerVideoUrl(m_loading), LoadPriority::Background,
                  {.owner = this, .onFinish = [this](const NetLoadRequest& request, int, int) {
                     OnDownloaded(std::exchange(m_loading, {}), request);
                     DownloadNext();
                   }});
}

void InnerVideoDataProxy::OnDownloaded(const std::string& name, const NetLoadRequest& request)
{
  InnerVideo* const film = Find(name);
  if (!film || !film->path.empty() || !request.bytes || !request.error.empty())
    return;
  film->path = PathDefine::GetInnerVideoPath(name);
  Files::Save(film->path, *request.bytes);
  m_waiting.push_front(name);
  Announce();
}

}  // namespace vessa
