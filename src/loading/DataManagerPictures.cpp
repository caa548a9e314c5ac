/*
 * Loads thumbnails, line textures and user interface images and hands them out as held textures
 * from the shared cache. LoadPicture() builds a PictureLoad and sends line textures to
 * LoadLineTexture(), which decodes them from the parsed picture file. Other images go to
 * LoadThumbnail(), which tries the cache, the stored file and then Fetch(), or starts with Fetch()
 * if the server has a newer image. The background functions only bring files to disk. The abort
 * function rebuilds path and URL to find the running requests.
 */
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "engine/files/Files.h"
#include "framework/Thumbnails.h"
#include "framework/events/Data.h"
#include "loading/DataManager.h"
#include "loading/FileLoader.h"
#include "loading/ImageData.h"
#include "loading/MD5ConfigDataProxy.h"
#include "loading/StoredDownload.h"
#include "net/NetLoader.h"
#include "net/NetUrlDefine.h"
#include "paint/BlackPictureCenter.h"
#include "paint/CacheExtension.h"

// DataManager functions that load thumbnails, line textures and images of the server
namespace vessa {

namespace {

// One call of LoadPicture()
struct PictureLoad {
  Ref<const Tracked> owner;
  PictureRequest request;
  DataManager::PictureFinish onFinish;
  bool isBuiltin = false;

  TextureKey GetKey() const { return {request.picNameID, request.type, request.aspect}; }
  void Finish(HeldTexture texture, LoadResultType failure = LoadResultType::Failed) const
  {
    if (owner && onFinish)
      onFinish(texture, texture ? LoadResultType::Success : failure);
  }
  // True means that the caller has already got its answer, so whoever calls this must return and
  // not finish the load again.
  bool FinishFromCache() const
  {
    const DataCacheManager* const cache = DataCacheManager::Instance();
    const auto known = cache ? cache->GetTextureCache(GetKey()) : nullptr;
    if (known)
      Finish(Hold(known));
    return known != nullptr;
  }
  // Hands out the texture that the cache returns, not the one passed in. Downloads pass true for
  // replaceIfExist, because an older version can still be cached. Textures read from stored files
  // pass false.
  void FinishWith(std::shared_ptr<Texture> texture, bool replaceIfExist) const
  {
    DataCacheManager* const cache = DataCacheManager::Instance();
    Finish(cache ? Hold(cache->CacheTexture(GetKey(), std::move(texture), replaceIfExist)) : nullptr);
  }
};
using PictureLoadPtr = std::shared_ptr<const PictureLoad>;

PicMD5Type GetHashType(PicAspectType aspect)
{
  return aspect == PicAspectType::Wallpaper ? PicMD5Type::ImageIcon_Wallpaper : PicMD5Type::ImageIcon;
}

// Whether the image must be downloaded, because the server has a newer one or this device has none. Only
// thumbnails of unpainted pictures and images for the user interface can be outdated.
bool IsOutdated(const PictureLoad& load)
{
  const MD5ConfigDataProxy* const manifest = MD5ConfigDataProxy::Get();
  const PictureRequest& request = load.request;
  if (!manifest || load.isBuiltin)
    return false;
  if (request.type == PicTextureType::NetImageIcon)
    return manifest->CheckUiImageUpdate(request.picNameID);
  return request.type == PicTextureType::NoPaint_Low &&
         manifest->CheckPicUpdate(request.picNameID, GetHashType(request.aspect));
}

// Reading, storing and aborting all take the path from here, so they agree. For built-in
// thumbnails it is the file that CutFromPictureFile() writes. LoadStored() treats an empty path as
// a missing file.
std::string GetPath(const PictureLoad& load)
{
  const PictureRequest& request = load.request;
  return load.isBuiltin && request.type == PicTextureType::NoPaint_Low
             ? PathDefine::GetBuiltinThumbnailPath(request.picNameID)
             : PathDefine::GetPicTexturePath(request.picNameID, request.type, request.aspect);
}

NetUrl GetUrl(const PictureRequest& request)
{
  if (request.type == PicTextureType::NetImageIcon)
    return NetUrlDefine::GetNetImageIconUrl(request.picNameID, request.source);
  return NetUrlDefine::GetPicIconUrl(request.picNameID, request.aspect,
                                     request.type == PicTextureType::Paint_Low);
}

// Records the same two types that IsOutdated() checks. Paintings are stored without a note in the
// manifest.
void NoteStored(const PictureRequest& request, MD5ConfigDataProxy& manifest, const std::string& bytes)
{
  if (request.type == PicTextureType::NetImageIcon)
    manifest.OnUiImageUpdateSuccess(request.picNameID, bytes);
  else if (request.type == PicTextureType::NoPaint_Low)
    manifest.OnPicUpdateSuccess(request.picNameID, GetHashType(request.aspect), bytes);
}

void Download(const PictureLoadPtr& load)
{
  const NetUrl url = GetUrl(load->request);
  if (!url)
    return load->Finish(nullptr);
  const auto take = [load](const NetLoadRequest& answer, int callbackIndex, int) {
    if (!answer.texture)
      return load->Finish(nullptr, ExplainFailure(answer, "LoadPicture(): NetLoad error! picNameID = " +
                                                              load->request.picNameID));
    // Without this check the download would put the deleted painting back on disk and into the
    // cache.
    if (load->request.type == PicTextureType::Paint_Low &&
        !DataHelper::IsPictureHasFinished(load->request.picNameID))
      return load->Finish(nullptr);  // the player has deleted the painting meanwhile
    // One download can answer several callers. Only the one with index 0 writes the file, so the
    // same bytes aren't stored once per caller.
    if (callbackIndex == 0)
      StoreDownload(GetPath(*load), answer.bytes,
                    [load](MD5ConfigDataProxy& manifest, const std::string& bytes) {
                      NoteStored(load->request, manifest, bytes);
                    });
    load->FinishWith(answer.texture, true);
  };
  NetLoader::LoadTexture(url, load->request.priority, {.owner = load->owner, .onFinish = take});
}

// Creates the thumbnail from the picture file, which contains one.
void CutFromPictureFile(const PictureLoadPtr& load)
{
  const auto take = [load](HeldImageData data, LoadResultType failure) {
    if (!data)
      return load->Finish(nullptr, failure);
    // Saves the encoded bytes as they are, so that the next request finds a file in LoadStored()
    // and needn't load the whole picture.
    Files::Save(GetPath(*load), data->imageData->imageIconBytes);
    Pool::Run(
        load->owner, [file = data->imageData] { return DecodeImage(file->imageIconBytes); },
        [load](std::optional<Pixels> pixels) {
          load->FinishWith(pixels ? std::make_shared<Texture>(std::move(*pixels), thumbnailOptions) : nullptr,
                           false);
        });
  };
  DataManager::LoadImageData(load->owner, load->request.picNameID, load->request.priority,
                             ImageDataLoadType::NoNeedUpdate, take);
}

// Also tells AbortPictureLowLoading() whether there can be a download to abort. Paint_Low with
// recoverFromNetIfNotExist false gives false, so Fetch() ends with Failed. Paint_High reaches the
// default case and gives false too.
bool CanDownload(const PictureLoad& load)
{
  switch (load.request.type) {
    case PicTextureType::NoPaint_Low:
      return !load.isBuiltin;
    case PicTextureType::Paint_Low:
      return load.request.recoverFromNetIfNotExist;
    default:
      return load.request.type == PicTextureType::NetImageIcon;
  }
}

// Gets an image that is outdated or has no usable file on this device.
void Fetch(const PictureLoadPtr& load)
{
  if (CanDownload(*load))
    Download(load);
  else if (load->request.type == PicTextureType::NoPaint_Low)
    CutFromPictureFile(load);
  else
    load->Finish(nullptr);
}

// Either finishes the load or calls onMissing, which must then finish it. That happens at once if
// there is no file, or later if the file turns out to be unreadable.
void LoadStored(const PictureLoadPtr& load, const std::function<void()>& onMissing)
{
  if (load->FinishFromCache())
    return;
  const std::string path = GetPath(*load);
  if (path.empty() || !Files::Exists(path))
    return onMissing();
  const auto take = [load, onMissing](const FileLoadRequest& file) {
    if (file.texture)
      return load->FinishWith(file.texture, false);
    // Comes before the warning, because an aborted file has no texture either and would otherwise
    // be reported as a damaged painting.
    if (file.isAbort)
      return load->Finish(nullptr, LoadResultType::Failed_LocalLoadingAbort);
    Log::Warning("DataManager: LoadPicture(): FileLoad error! filePath = " + file.path +
                 ", error = " + file.error);
    const PicTextureType type = load->request.type;
    if (type == PicTextureType::Paint_Low || type == PicTextureType::Paint_High)
      GameResponse::Data::onPicImageDamaged.Raise({load->request.picNameID});
    onMissing();
  };
  FileLoader::Load({.path = path, .priority = load->request.priority, .type = FileContentType::Texture},
                   load->owner, take);
}

void LoadThumbnail(const PictureLoadPtr& load)
{
  if (!IsOutdated(*load))
    return LoadStored(load, [load] { Fetch(load); });
  // If the newer image can't be downloaded, the older one is shown instead of an empty space.
  PictureLoad newer = *load;
  newer.onFinish = [load](const HeldTexture& texture, LoadResultType result) {
    if (texture || result == LoadResultType::Failed_NetLoadingAbort)
      return load->Finish(texture, result);
    // Doesn't call Fetch() again, since the download has just failed and would be repeated in a
    // loop. If there is no older image either, the caller gets the result of the download.
    LoadStored(load, [load, result] { load->Finish(nullptr, result); });
  };
  Fetch(std::make_shared<const PictureLoad>(std::move(newer)));
}

// Loads the black lines of a picture, at full size or reduced to 1024 pixels.
void LoadLineTexture(const PictureLoadPtr& load)
{
  // The lines are decoded from the picture file, so its ImageData entry decides whether they are
  // outdated, not that of the thumbnail. A cached texture is passed over if it is outdated.
  const bool isOutdated =
      DataManager::CheckIfPicNeedUpdateFromNet(load->request.picNameID, PicMD5Type::ImageData).isOutdated;
  if (!isOutdated && load->FinishFromCache())
    return;
  const bool isFull = load->request.type == PicTextureType::NoPaint_High;
  const auto take = [load, isFull, isOutdated](HeldImageData data, LoadResultType failure) {
    if (!data)
      return load->Finish(nullptr, failure);
    const auto decode = [file = data->imageData, isFull] {
      // Runs on the background thread. The middle size becomes 1024 by 1024 whatever the source
      // measures. At 4 bytes per pixel that is 4 MiB, while a source of 2048 by 2048 would take 16
      // MiB at full size.
      auto lines = DecodeImage(file->imageBytes, PixelFormat::Rgba8, ImageData::longestSide);
      return lines && !isFull ? Resize(*lines, 1024, 1024) : lines;
    };
    Pool::Run(load->owner, decode, [load, isFull, isOutdated](std::optional<Pixels> lines) {
      const TextureOptions options{.filter = isFull ? TextureFilter::Trilinear : TextureFilter::Bilinear,
                                   .mipLevels = isFull && BlackPictureCenter::IsSetMipmap(),
                                   .keepPixels = false};
      // isOutdated doubles as replaceIfExist, because the older texture that was passed over above
      // can still be cached under the same key.
      load->FinishWith(lines ? std::make_shared<Texture>(std::move(*lines), options) : nullptr, isOutdated);
    });
  };
  // With CheckUpdate, a failed download falls back to the stored older file, so the lines can
  // still be shown.
  DataManager::LoadImageData(load->owner, load->request.picNameID, load->request.priority,
                             isOutdated ? ImageDataLoadType::CheckUpdate : ImageDataLoadType::NoNeedUpdate,
                             take);
}

}  // namespace

void DataManager::LoadPicture(Ref<const Tracked> owner, const PictureRequest& request, PictureFinish onFinish)
{
  const bool isLines =
      request.type == PicTextureType::NoPaint_Middle || request.type == PicTextureType::NoPaint_High;
  // User interface images aren't looked up in the picture data and never count as built-in.
  // AbortPictureLowLoading() repeats this rule and must keep to it, or it could compute a
  // different path than the load.
  const bool isBuiltin =
      request.type != PicTextureType::NetImageIcon && DataHelper::IsBuiltinPicData(request.picNameID);
  const auto load =
      std::make_shared<const PictureLoad>(std::move(owner), request, std::move(onFinish), isBuiltin);
  if (isLines)
    LoadLineTexture(load);
  else
    LoadThumbnail(load);
}

// Brings an image to disk without adding a texture to the cache. "load" serves only for the key,
// path, URL and manifest note. Its own owner and onFinish stay unset, so both are passed
// separately.
static void LoadInBackground(Ref<const Tracked> owner, const PictureLoad& load,
                             DataManager::BackgroundFinish onFinish)
{
  const DataCacheManager* const cache = DataCacheManager::Instance();
  const std::string path = GetPath(load);
  const bool isHere = !IsOutdated(load) && ((cache && cache->GetTextureCache(load.GetKey())) ||
                                            (!path.empty() && Files::Exists(path)));
  if (load.isBuiltin || isHere)
    return onFinish(true);
  const NetUrl url = GetUrl(load.request);
  if (!url)
    return onFinish(false);
  // Calls onFinish only after the file is written, so that callers can read it.
  const auto take = [load, path, onFinish](const NetLoadRequest& answer, int, int) {
    // Tests the texture although only the bytes are stored, so that a file without a usable image
    // isn't kept.
    if (!answer.texture) {
      ExplainFailure(answer, "LoadInBackground(): NetLoad error! picNameID = " + load.request.picNameID);
      return onFinish(false);
    }
    const auto note = [load](MD5ConfigDataProxy& manifest, const std::string& bytes) {
      NoteStored(load.request, manifest, bytes);
    };
    StoreDownload(path, answer.bytes, note, [onFinish] { onFinish(true); });
  };
  // Uses the same type and canAbort value as a list that is loading this image now, so that both share one
  // download.
  NetLoader::Load({.url = url,
                   .priority = LoadPriority::Background2,
                   .loadType = NetLoadType::Texture,
                   .canAbort = NetLoader::IsLoading(url, NetLoadType::Texture)},
                  {.owner = std::move(owner), .onFinish = take});
}

void DataManager::LoadImageIconFromNetInBackground(Ref<const Tracked> owner, const std::string& picNameID,
                                                   BackgroundFinish onFinish)
{
  // The picture is needed for its aspect, which goes into the path and the URL.
  const PicDataPtr picture = DataHelper::GetGenericPicData(picNameID);
  if (!picture)
    return onFinish(false);
  LoadInBackground(std::move(owner),
                   {.request = {.picNameID = picNameID, .aspect = ToAspect(picture->IsWallPaperPic())},
                    .isBuiltin = DataHelper::IsBuiltinPicData(picNameID)},
                   std::move(onFinish));
}

void DataManager::LoadNetUIImageFromNetInBackground(Ref<const Tracked> owner, const std::string& imageNameID,
                                                    PicSourceType source, BackgroundFinish onFinish)
{
  LoadInBackground(
      std::move(owner),
      {.request = {.picNameID = imageNameID, .type = PicTextureType::NetImageIcon, .source = source}},
      std::move(onFinish));
}

bool DataManager::CheckUiImageReady(const std::string& imageNameID, bool checkFileExist)
{
  const PictureLoad load{.request = {.picNameID = imageNameID, .type = PicTextureType::NetImageIcon}};
  // An outdated image isn't ready, whatever checkFileExist says. With checkFileExist false, an
  // image that isn't outdated counts as ready even if its file is missing. An empty name counts as
  // ready in both cases.
  return imageNameID.empty() || (!IsOutdated(load) && (!checkFileExist || Files::Exists(GetPath(load))));
}

void DataManager::AbortPictureLowLoading(const PictureRequest& request)
{
  const PictureLoad load{.request = request,
                         .isBuiltin = request.type != PicTextureType::NetImageIcon &&
                                      DataHelper::IsBuiltinPicData(request.picNameID)};
  const std::string path = GetPath(load);
  if (path.empty())
    return;
  // The load can be reading its file or downloading, so both are aborted. FileLoader withdraws one
  // request and stops the read when none is left.
  FileLoader::AbortLoadRequest(path);
  if (CanDownload(load))
    NetLoader::AbortNetLoadRequest(GetUrl(request));
}

}  // namespace vessa
