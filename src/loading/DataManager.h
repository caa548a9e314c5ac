#pragma once

#include <functional>

#include "framework/DataSets.h"
#include "framework/SceneSingleton.h"
#include "loading/DataCacheManager.h"
#include "net/NetLoadTypes.h"

namespace vessa {

struct PictureRequest;
enum class AssetbundleType : std::int32_t;
enum class PicMD5Type : std::int32_t;

enum class LoadResultType : std::int32_t {
  Success,
  Failed,
  Failed_NetLoadingTimeout,
  Failed_NetLoadingAbort,
  Failed_LocalLoadingAbort,
  Failed_Damaged  // The server has sent the file, but it can't be read.
};

// When a picture file is downloaded instead of using the stored one. Files that ship with the game are never
// downloaded.
enum class ImageDataLoadType : std::int32_t {
  CheckUpdate,   // download if there is no stored file or the server has a newer one
  NeedUpdate,    // always download
  NoNeedUpdate,  // download only if there is no stored file
  LocalOnly
};

enum class AssetbundleLoadType : std::int32_t {
  CheckUpdate,   // download if there is no stored file or the server has a newer one
  NoNeedUpdate,  // download only if there is no stored file
  LocalOnly
};

// Progress of reading a file from disk or, with isNet, of a download. The first report of each has isOnStart
// set.
struct LoadProgressInfo {
  bool isNet = false;
  bool isOnStart = false;
  float progress = 0;
};

// Creates the player's data sets, loads them at the start and updates them in each frame. Also loads picture
// files, textures and bundles from the cache, from disk or from the server.
class DataManager : public SceneSingleton<DataManager> {
public:
  using Progress = std::function<void(float)>;

  void LoadData(Progress onProgress = {});  // called once in each run
  bool IsDone() const { return m_isDone; }

  // Each load calls its callback once, possibly before the function returns. If the owner is null or
  // destroyed before, the callback isn't called. A failed load passes null.
  using ImageDataFinish = std::function<void(HeldImageData, LoadResultType)>;
  using PictureFinish = std::function<void(HeldTexture, LoadResultType)>;
  using AssetbundleFinish = std::function<void(HeldAssetbundle, LoadResultType)>;
  using LoadProgress = std::function<void(const LoadProgressInfo&)>;

  static void LoadImageData(Ref<const Tracked> owner, const std::string& picNameID, LoadPriority priority,
                            ImageDataLoadType loadType, ImageDataFinish onFinish,
                            LoadProgress onProgress = {});
  // Loads the scene of an animated picture, or the frames of its animated thumbnails.
  static void LoadAssetbundle(Ref<const Tracked> owner, AssetbundleType bundleType,
                              const std::string& picNameID, LoadPriority priority,
                              AssetbundleLoadType loadType, AssetbundleFinish onFinish,
                              LoadProgress onProgress = {});
  static void LoadPicture(Ref<const Tracked> owner, const PictureRequest& request, PictureFinish onFinish);
  // The next three functions download files before they are needed, unless the newest version is already on
  // this device. They write only to the disk and don't change the cache in memory. "success" is false if the
  // picture is unknown or the server sent nothing usable.
  using BackgroundFinish = std::function<void(bool success)>;
  static void LoadImageDataFromNetInBackground(Ref<const Tracked> owner, const std::string& picNameID,
                                               BackgroundFinish onFinish);
  static void LoadImageIconFromNetInBackground(Ref<const Tracked> owner, const std::string& picNameID,
                                               BackgroundFinish onFinish);
  static void LoadNetUIImageFromNetInBackground(Ref<const Tracked> owner, const std::string& imageNameID,
                                                PicSourceType source, BackgroundFinish onFinish);

  struct UpdateNeed {
    bool isOutdated = false;
    bool isBuiltin = false;
  };
  static UpdateNeed CheckIfPicNeedUpdateFromNet(const std::string& picNameID, PicMD5Type md5Type);
  static bool CheckUiImageReady(const std::string& imageNameID, bool checkFileExist);

  // Several callers can share one load. Reading from disk, or a download that is still waiting, ends when the
  // last caller aborts; a running download is aborted for all. The callbacks are still called.
  static void AbortImageDataLoading(const std::string& picNameID, bool isNet);
  static void AbortPictureLowLoading(const PictureRequest& request);
  static void AbortAPSceneAssetbundleLoading(const std::string& picNameID, bool isNet);
  static void AbortFADataAssetbundleLoading(const std::string& picNameID, bool isColor);

protected:
  void OnInit() override;
  void OnFrame() override;

private:
  Routine DoLoadData(Progress onProgress);

  bool m_isDone = false;
};

}  // namespace vessa
