#include "data/PathDefine.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "framework/AppConst.h"
#include "loading/AssetbundleCache.h"
#include "loading/DataManager.h"
#include "loading/FileLoader.h"
#include "loading/MD5ConfigDataProxy.h"
#include "loading/StoredDownload.h"
#include "net/NetLoader.h"
#include "net/NetUrlDefine.h"

// DataManager functions that load the bundles of animated pictures
namespace vessa {

namespace {

// One call of LoadAssetbundle()
struct BundleLoad {
  Ref<const Tracked> owner;
  AssetbundleType type;
  std::string picNameID;
  LoadPriority priority;
  DataManager::AssetbundleFinish onFinish;
  DataManager::LoadProgress onProgress;

  std::string GetFileName() const { return PathDefine::GetAssetbundleFileName(type, picNameID); }
  std::string GetPath() const { return PathDefine::GetDownloadedAssetbundlePath(type, GetFileName()); }
  bool IsEncoded() const
  {
    return type == AssetbundleType::APScene ? AppConst::kAPSceneAssetbundleEncoded
                                            : AppConst::kFAFrameAnimDataAssetbundleEncoded;
  }
  void Report(const LoadProgressInfo& info) const
  {
    if (owner && onProgress)
      onProgress(info);
  }
  void Finish(HeldAssetbundle bundle, LoadResultType failure = LoadResultType::Failed) const
  {
    if (owner && onFinish)
      onFinish(bundle, bundle ? LoadResultType::Success : failure);
  }
  // Puts the bundle into the cache. Callers that share a load get the same cache entry.
  void FinishWith(const std::shared_ptr<const Bundle>& bundle, const char* place, bool replaceIfExist) const
  {
    if (bundle->GetName() != GetFileName())
      Log::Error(
          Format("AssetbundleProxy: {0}(): assetbundle.name != bundleFileName, picNameID = {1}, "
                 "bundleFileName = {2}, bundle.name = {3}",
                 place, picNameID, GetFileName(), bundle->GetName()));
    DataCacheManager* const cache = DataCacheManager::Instance();
    Finish(cache ? Hold(cache->CacheBundle(GetFileName(), bundle, replaceIfExist)) : nullptr);
  }
};
using BundleLoadPtr = std::shared_ptr<const BundleLoad>;

void Download(const BundleLoadPtr& load)
{
  load->Report({.isNet = true, .isOnStart = true});
  const NetUrl url = NetUrlDefine::GetAssetbundleUrl(load->type, load->picNameID);
  if (!url)
    return load->Finish(nullptr);
  const auto take = [load](const NetLoadRequest& answer, int callbackIndex, int) {
    constexpr char place[] = "_DoLoadAssetbundle_Net";
    if (!answer.assetbundle)
      return load->Finish(nullptr,
                          ExplainFailure(answer, Format("{0}(): NetLoad error! picNameID = {1}, "
                                                        "bundleFileName = {2}",
                                                        place, load->picNameID, load->GetFileName())));
    if (callbackIndex == 0)
      StoreDownload(load->GetPath(), answer.bytes,
                    [name = load->GetFileName()](MD5ConfigDataProxy& manifest, const std::string& bytes) {
                      manifest.OnAssetbundleUpdateSuccess(name, bytes);
                    });
    load->FinishWith(answer.assetbundle, place, true);
  };
  NetLoader::LoadAssetbundle(url, load->priority, load->IsEncoded(),
                             {.owner = load->owner, .onFinish = take, .onProgress = [load](float progress) {
                                load->Report({.isNet = true, .progress = progress});
                              }});
}

// Downloads the newer version of a bundle. If the download fails (but isn't aborted), the stored older
// version is used.
void DownloadNewer(const BundleLoadPtr& load)
{
  BundleLoad newer = *load;
  newer.onFinish = [load](const HeldAssetbundle& bundle, LoadResultType result) {
    if (bundle || result == LoadResultType::Failed_NetLoadingAbort)
      return load->Finish(bundle, result);
    DataManager::LoadAssetbundle(
        load->owner, load->type, load->picNameID, load->priority, AssetbundleLoadType::LocalOnly,
        [load, result](HeldAssetbundle older, LoadResultType) { load->Finish(std::move(older), result); });
  };
  Download(std::make_shared<const BundleLoad>(std::move(newer)));
}

void ReadFile(const BundleLoadPtr& load, const std::function<void(LoadResultType)>& onMissing)
{
  if (!Files::Exists(load->GetPath()))
    return onMissing(LoadResultType::Failed);
  load->Report({.isOnStart = true});
  const auto take = [load, onMissing](const FileLoadRequest& file) {
    constexpr char place[] = "_DoLoadAssetbundle_Local";
    if (file.assetbundle) {
      load->Report({.progress = 1});
      return load->FinishWith(file.assetbundle, place, false);
    }
    if (file.isAbort)
      return load->Finish(nullptr, LoadResultType::Failed_LocalLoadingAbort);
    Log::Warning(
        Format("AssetbundleProxy: {0}(): FileLoad error! picNameID = {1}, bundleFileName = {2}, "
               "filePath = {3}, error = {4}",
               place, load->picNameID, load->GetFileName(), file.path, file.error));
    onMissing(LoadResultType::Failed);
  };
  FileLoader::Load(
      {.path = load->GetPath(),
       .priority = load->priority,
       .type = load->IsEncoded() ? FileContentType::Assetbundle_encoded : FileContentType::Assetbundle},
      load->owner, take);
}

}  // namespace

void DataManager::LoadAssetbundle(Ref<const Tracked> owner, AssetbundleType bundleType,
                                  const std::string& picNameID, LoadPriority priority,
                                  AssetbundleLoadType loadType, AssetbundleFinish onFinish,
                                  LoadProgress onProgress)
{
  const auto load = std::make_shared<const BundleLoad>(std::move(owner), bundleType, picNameID, priority,
                                                       std::move(onFinish), std::move(onProgress));
  const DataCacheManager* const cache = DataCacheManager::Instance();
  const MD5ConfigDataProxy* const manifest = MD5ConfigDataProxy::Get();
  if (!cache || load->GetPath().empty())
    return load->Finish(nullptr);
  if (loadType == AssetbundleLoadType::CheckUpdate && manifest &&
      manifest->CheckAssetbundleUpdate(load->GetFileName()))
    return DownloadNewer(load);
  if (const auto known = cache->GetBundleCache(load->GetFileName())) {
    const HeldAssetbundle held = Hold(known);
    load->Report({.isOnStart = true});
    load->Report({.progress = 1});
    return load->Finish(held);
  }
  ReadFile(load, [load, loadType](LoadResultType failure) {
    if (loadType == AssetbundleLoadType::LocalOnly)
      load->Finish(nullptr, failure);
    else
      Download(load);
  });
}

void DataManager::AbortAPSceneAssetbundleLoading(const std::string& picNameID, bool isNet)
{
  const BundleLoad load{.type = AssetbundleType::APScene, .picNameID = picNameID};
  if (picNameID.empty())
    return;
  if (isNet)
    NetLoader::AbortNetLoadRequest(NetUrlDefine::GetAssetbundleUrl(load.type, picNameID));
  else
    FileLoader::AbortLoadRequest(load.GetPath());
}

void DataManager::AbortFADataAssetbundleLoading(const std::string& picNameID, bool isColor)
{
  const BundleLoad load{.type = isColor ? AssetbundleType::FAData_Color : AssetbundleType::FAData_Line,
                        .picNameID = picNameID};
  if (picNameID.empty())
    return;
  FileLoader::AbortLoadRequest(load.GetPath());
  NetLoader::AbortNetLoadRequest(NetUrlDefine::GetAssetbundleUrl(load.type, picNameID));
}

}  // namespace vessa
