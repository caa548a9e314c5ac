/*
 * Delivers the parsed ImageData of a picture from the cache, from a file on this device or from
 * the server. LoadImageData() wraps the call in an ImageDataLoad and picks the route by load type
 * and manifest. Bytes from a file or a download meet in the shared parser, which parses them on a
 * background thread, caches the result and answers everyone waiting for those bytes. A download is
 * written to disk only after it has parsed. The background function just puts a checked file on
 * disk.
 */
#include <unordered_map>
#include <vector>

#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Pool.h"
#include "loading/DataManager.h"
#include "loading/FileLoader.h"
#include "loading/ImageData.h"
#include "loading/MD5ConfigDataProxy.h"
#include "loading/StoredDownload.h"
#include "net/NetLoader.h"
#include "net/NetUrlDefine.h"

// DataManager functions that load picture files
namespace vessa {

namespace {

// One call of LoadImageData()
struct ImageDataLoad {
  // Tested before each callback. Once it is false, Report() and Finish() do nothing, so a load can
  // outlive the object that asked for it.
  Ref<const Tracked> owner;
  std::string picNameID;
  LoadPriority priority;
  DataManager::ImageDataFinish onFinish;
  DataManager::LoadProgress onProgress;

  void Report(const LoadProgressInfo& info) const
  {
    if (owner && onProgress)
      onProgress(info);
  }
  // The data decides the result, and "failure" counts only if data is null. DownloadNewer() relies
  // on this: it passes the older file together with the error of the download, and the caller gets
  // Success.
  void Finish(HeldImageData data, LoadResultType failure) const
  {
    if (owner && onFinish)
      onFinish(data, data ? LoadResultType::Success : failure);
  }
};
using ImageDataLoadPtr = std::shared_ptr<const ImageDataLoad>;

using Parsed = std::function<void(HeldImageData)>;

// Parses picture files on background threads. Callers that share a load pass the same bytes, which are parsed
// only once.
class Parser : public Tracked {
public:
  void Parse(const std::string& picNameID, std::shared_ptr<const std::string> file, bool isDownload,
             Parsed done);

private:
  static HeldImageData Take(const std::string& picNameID, std::optional<ImageData> data, bool isDownload);

  // Callers by the address of the bytes they wait for. The running parse holds those bytes, so the
  // address can't be reused for another file while the entry exists.
  std::unordered_map<const std::string*, std::vector<Parsed>> m_waiting;
};
PerRun<Parser> parser;

void Parser::Parse(const std::string& picNameID, std::shared_ptr<const std::string> file, bool isDownload,
                   Parsed done)
{
  // The first caller starts the parse, later ones only join the list. With three callers the size
  // goes 1, 2, 3, and only the first gets past the check below. Its picNameID and isDownload are
  // the ones used.
  std::vector<Parsed>& waiting = m_waiting[file.get()];
  waiting.push_back(std::move(done));
  if (waiting.size() > 1)
    return;
  Pool::Run(
      this, [file] { return ImageDataParser::ToImageData(*file); },
      [this, picNameID, file, isDownload](std::optional<ImageData> data) {
        const HeldImageData held = Take(picNameID, std::move(data), isDownload);
        if (held && isDownload)
          StoreDownload(PathDefine::GetDownloadedImageDataPath(picNameID), file,
                        [picNameID](MD5ConfigDataProxy& manifest, const std::string& bytes) {
                          manifest.OnPicUpdateSuccess(picNameID, PicMD5Type::ImageData, bytes);
                        });
        // Takes the list out of the map before the callbacks run. A callback that leads to another
        // Parse() of the same bytes then starts a new entry instead of changing the list this loop
        // walks through.
        const auto callers = std::move(m_waiting.extract(file.get()).mapped());
        for (const Parsed& caller : callers)
          Log::Guard("Error in a callback for the loaded picture " + picNameID, [&] { caller(held); });
      });
}

// Puts the parsed data into the cache and holds the object that the cache returns. Null means that
// parsing failed or that there is no cache.
HeldImageData Parser::Take(const std::string& picNameID, std::optional<ImageData> data, bool isDownload)
{
  DataCacheManager* const cache = DataCacheManager::Instance();
  if (!data || !cache)
    return nullptr;
  return Hold(
      cache->CacheImageData(picNameID, std::make_shared<const ImageData>(std::move(*data)), isDownload));
}

void Download(const ImageDataLoadPtr& load)
{
  load->Report({.isNet = true, .isOnStart = true});
  const NetUrl url = NetUrlDefine::GetPicImageDataUrl(load->picNameID);
  if (!url)
    return load->Finish(nullptr, LoadResultType::Failed);
  const auto take = [load](const NetLoadRequest& request, int, int) {
    // Bytes that arrive but give no data end as Failed_Damaged, while a request without bytes gets
    // its result from ExplainFailure().
    if (request.bytes)
      parser->Parse(load->picNameID, request.bytes, true, [load](HeldImageData data) {
        load->Finish(std::move(data), LoadResultType::Failed_Damaged);
      });
    else
      load->Finish(nullptr, ExplainFailure(request, "_DoLoadImageData_Net(): NetLoad error! picNameID = " +
                                                        load->picNameID));
  };
  NetLoader::Load(url, load->priority,
                  {.owner = load->owner, .onFinish = take, .onProgress = [load](float progress) {
                     load->Report({.isNet = true, .progress = progress});
                   }});
}

// Downloads the newer version of a picture file. If the download fails (but isn't aborted), the stored older
// version is used, so that the player can continue painting.
void DownloadNewer(const ImageDataLoadPtr& load)
{
  ImageDataLoad newer = *load;
  newer.onFinish = [load](const HeldImageData& data, LoadResultType result) {
    if (data || result == LoadResultType::Failed_NetLoadingAbort)
      return load->Finish(data, result);
    // LocalOnly rules out every download in LoadImageData(), so this can't loop. A newer file that
    // arrived damaged also leads here. If the older file is missing too, the caller gets the
    // result of the download, not that of the file.
    DataManager::LoadImageData(
        load->owner, load->picNameID, load->priority, ImageDataLoadType::LocalOnly,
        [load, result](HeldImageData older, LoadResultType) { load->Finish(std::move(older), result); });
  };
  Download(std::make_shared<const ImageDataLoad>(std::move(newer)));
}

// Leaves the answer to "done" instead of finishing the load, so that LoadImageData() can still try
// a download before the caller hears of a failure.
void ReadFile(const ImageDataLoadPtr& load, bool isBuiltin, DataManager::ImageDataFinish done)
{
  load->Report({.isOnStart = true});
  FileLoadRequest file{
      .path = isBuiltin ? PathDefine::GetLocalImageDataSubPath(load->picNameID)
                        : PathDefine::GetDownloadedImageDataPath(load->picNameID),
      .pathType = isBuiltin ? FilePathType::www_StreamingAssets_sub : FilePathType::www_Persistent_full,
      .priority = load->priority};
  FileLoader::Load(std::move(file), load->owner, [load, done](const FileLoadRequest& request) {
    if (!request.bytes)
      return done(nullptr,
                  request.isAbort ? LoadResultType::Failed_LocalLoadingAbort : LoadResultType::Failed);
    load->Report({.progress = 1});
    // False because the bytes came from disk and needn't be stored again. A file that doesn't
    // parse gives Failed, the one result after which LoadImageData() tries a download.
    parser->Parse(load->picNameID, request.bytes, false,
                  [done](HeldImageData data) { done(std::move(data), LoadResultType::Failed); });
  });
}

}  // namespace

// Tries the routes in this order: newer version, forced download, cache, file, and a download if
// the file is missing or damaged. Finish() can run before this function returns, for example when
// the picture is cached.
void DataManager::LoadImageData(Ref<const Tracked> owner, const std::string& picNameID, LoadPriority priority,
                                ImageDataLoadType loadType, ImageDataFinish onFinish, LoadProgress onProgress)
{
  const auto load = std::make_shared<const ImageDataLoad>(std::move(owner), picNameID, priority,
                                                          std::move(onFinish), std::move(onProgress));
  const DataCacheManager* const cache = DataCacheManager::Instance();
  if (!DataHelper::GetGenericPicData(picNameID) || !cache)
    return load->Finish(nullptr, LoadResultType::Failed);
  const auto [isOutdated, isBuiltin] = CheckIfPicNeedUpdateFromNet(picNameID, PicMD5Type::ImageData);
  // Has to come before the cache, which could still have the older version. NoNeedUpdate and
  // LocalOnly ignore isOutdated and accept that older version.
  if (isOutdated && loadType == ImageDataLoadType::CheckUpdate)
    return DownloadNewer(load);
  if (!isBuiltin && loadType == ImageDataLoadType::NeedUpdate)
    return Download(load);
  if (const auto known = cache->GetImageDataCache(picNameID)) {
    const HeldImageData held = Hold(known);
    load->Report({.isOnStart = true});
    load->Report({.progress = 1});
    return load->Finish(held, LoadResultType::Success);
  }
  const bool canDownload = !isBuiltin && loadType != ImageDataLoadType::LocalOnly;
  ReadFile(load, isBuiltin, [load, canDownload](HeldImageData data, LoadResultType failure) {
    // An aborted read gives Failed_LocalLoadingAbort and ends here, so that it doesn't turn into a
    // download.
    if (!data && canDownload && failure == LoadResultType::Failed)
      Download(load);
    else
      load->Finish(std::move(data), failure);
  });
}

auto DataManager::CheckIfPicNeedUpdateFromNet(const std::string& picNameID, PicMD5Type md5Type) -> UpdateNeed
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(picNameID);
  const MD5ConfigDataProxy* const manifest = MD5ConfigDataProxy::Get();
  if (!picture || picture->GetIsLocal())
    return {.isBuiltin = picture != nullptr};
  return {.isOutdated = manifest && manifest->CheckPicUpdate(picNameID, md5Type)};
}

// Stores only files that can be parsed. A damaged one would have to be downloaded again when the player opens
// the picture.
void DataManager::LoadImageDataFromNetInBackground(Ref<const Tracked> owner, const std::string& picNameID,
                                                   BackgroundFinish onFinish)
{
  const auto [isOutdated, isBuiltin] = CheckIfPicNeedUpdateFromNet(picNameID, PicMD5Type::ImageData);
  const DataCacheManager* const cache = DataCacheManager::Instance();
  const std::string path = PathDefine::GetDownloadedImageDataPath(picNameID);
  // An outdated copy doesn't count, even if it is cached or on disk.
  const bool isHere = !isOutdated && ((cache && cache->GetImageDataCache(picNameID)) || Files::Exists(path));
  const NetUrl url = NetUrlDefine::GetPicImageDataUrl(picNameID);
  if (isBuiltin || isHere)
    return onFinish(true);
  if (!url)
    return onFinish(false);
  const auto take = [owner, picNameID, path, onFinish](const NetLoadRequest& answer, int, int) {
    if (!answer.bytes) {
      ExplainFailure(answer, "LoadImageDataFromNetInBackground(): NetLoad error! picNameID = " + picNameID);
      return onFinish(false);
    }
    // Parses only to find out whether the file is good, then drops the result. The cache is left
    // to LoadImageData().
    Pool::Run(
        owner, [bytes = answer.bytes] { return ImageDataParser::ToImageData(*bytes).has_value(); },
        [picNameID, path, bytes = answer.bytes, onFinish](bool isGood) {
          if (!isGood)
            return onFinish(false);
          const auto note = [picNameID](MD5ConfigDataProxy& manifest, const std::string& stored) {
            manifest.OnPicUpdateSuccess(picNameID, PicMD5Type::ImageData, stored);
          };
          StoreDownload(path, bytes, note, [onFinish] { onFinish(true); });
        });
  };
  // Uses the same canAbort value as a download in progress, so that both share one download if the player is
  // opening this picture now.
  NetLoader::Load({.url = url,
                   .priority = LoadPriority::Background,
                   .canAbort = NetLoader::IsLoading(url, NetLoadType::Bytes)},
                  {.owner = owner, .onFinish = take});
}

void DataManager::AbortImageDataLoading(const std::string& picNameID, bool isNet)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(picNameID);
  if (!picture)
    return;
  // FileLoader counts the requests for a path and stops the read only when none is left. With two
  // callers waiting, the first abort lowers the count from 2 to 1 and the read goes on.
  if (isNet)
    NetLoader::AbortNetLoadRequest(NetUrlDefine::GetPicImageDataUrl(picNameID));
  else
    FileLoader::AbortLoadRequest(picture->GetIsLocal() ? PathDefine::GetLocalImageDataSubPath(picNameID)
                                                       : PathDefine::GetDownloadedImageDataPath(picNameID));
}

}  // namespace vessa
