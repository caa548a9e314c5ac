#pragma once

#include <functional>

#include "data/DataCacheManager.h"
#include "framework/DataSets.h"
#include "framework/SceneSingleton.h"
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
  Failed_Damaged  // the server has sent it, but it can't be read
};

// Where a picture file may come from. Those that ship with the game are never downloaded.
enum class ImageDataLoadType : std::int32_t {
  CheckUpdate,   // from the server if it has a newer one
  NeedUpdate,    // from the server
  NoNeedUpdate,  // from the server if there is none here
  LocalOnly
};

enum class AssetbundleLoadType : std::int32_t {
  CheckUpdate,   // from the server if it has a newer one
  NoNeedUpdate,  // from the server if there is none here
  LocalOnly
};

struct LoadProgressInfo {
  bool isNet = false;
  bool isOnStart = false;
  float progress = 0;
};

// Owns the player's data sets: makes them, loads them at the start and lets them count time. Brings pictures
// from wherever they are: from the caches, from files or from the server.
class DataManager : public SceneSingleton<DataManager> {
public:
  using Progress = std::function<void(float)>;

  void LoadData(Progress onProgress = {});  // once a run
  bool IsDone() const { return m_isDone; }

  // Each load answers once, perhaps at once, unless its owner is gone by then; with nothing where it failed.
  using ImageDataFinish = std::function<void(HeldImageData, LoadResultType)>;
  using PictureFinish = std::function<void(HeldTexture, LoadResultType)>;
  using AssetbundleFinish = std::function<void(HeldAssetbundle, LoadResultType)>;
  using LoadProgress = std::function<void(const LoadProgressInfo&)>;

  static void LoadImageData(Ref<const Tracked> owner, const std::string& picNameID, LoadPriority priority,
                            ImageDataLoadType loadType, ImageDataFinish onFinish,
                            LoadProgress onProgress = {});
  // The scene of an animated picture, or the frames of its thumbnails.
  static void LoadAssetbundle(Ref<const Tracked> owner, AssetbundleType bundleType,
                              const std::string& picNameID, LoadPriority priority,
                              AssetbundleLoadType loadType, AssetbundleFinish onFinish,
                              LoadProgress onProgress = {});
  static void LoadPicture(Ref<const Tracked> owner, const PictureRequest& request, PictureFinish onFinish);
  // Ahead of need, behind everything else: only the file on this device is brought up to date. False: the
  // picture is unknown, or the server had no answer that can be used.
  using BackgroundFinish = std::function<void(bool success)>;
  static void LoadImageDataFromNetInBackground(Ref<const Tracked> owner, const std::string& picNameID,
                                               BackgroundFinish onFinish);
  static void LoadImageIconFromNetInBackground(Ref<const Tracked> owner, const std::string& picNameID,
                                               BackgroundFinish onFinish);
  static void LoadNetUIImageFromNetInBackground(Ref<const Tracked> owner, const std::string& imageNameID,
                                                PicSourceType source, BackgroundFinish onFinish);

  // What is here now

  struct UpdateNeed {
    bool isOutdated = false;
    bool isBuiltin = false;
  };
  static UpdateNeed CheckIfPicNeedUpdateFromNet(const std::string& picNameID, PicMD5Type md5Type);
  static bool CheckUiImageReady(const std::string& imageNameID, bool checkFileExist);

  // Those who share a load are told when the last one gives up, or when it is already on its way from the
  // server.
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
