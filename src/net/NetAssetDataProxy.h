#pragma once

#include <map>
#include <string>

#include "data/PicData.h"
#include "net/RecordStore.h"
#include "net/ServerDataProxy.h"

namespace vessa {

struct ServerFiles;
struct TempData_BasePicture;

// Paths of a picture's files on the CDN hosts.
struct PicAssetConfig {
  std::string nameId;
  std::string npicUrl;
  std::string thumbnailUrl;
  std::string thumbnailColorUrl;
  std::string wallpaperThumbnailUrl;
  std::string wallpaperThumbnailColorUrl;
  std::string faLineUrl;
  std::string faColorUrl;
  std::string abUrl;

  const std::string& GetThumbnailUrl(PicAspectType aspect) const
  {
    return aspect == PicAspectType::Wallpaper ? wallpaperThumbnailUrl : thumbnailUrl;
  }
  const std::string& GetThumbnailColorUrl(PicAspectType aspect) const
  {
    return aspect == PicAspectType::Wallpaper ? wallpaperThumbnailColorUrl : thumbnailColorUrl;
  }
};
REFLECT(PicAssetConfig, nameId, npicUrl, thumbnailUrl, thumbnailColorUrl, wallpaperThumbnailUrl,
        wallpaperThumbnailColorUrl, faLineUrl, faColorUrl, abUrl)
std::string ToArchiveText(const PicAssetConfig& config);

// An image of the user interface and its path on the CDN hosts.
struct NetUiImageConfig {
  std::string nameId;
  std::string url;
};
REFLECT(NetUiImageConfig, nameId, url)

// Keeps the newest path of each picture file and user interface image that the server has named.
class NetAssetDataProxy : public ServerDataProxy {
public:
  NetAssetDataProxy() : ServerDataProxy("NetAssetDataProxy", 4) {}
  static NetAssetDataProxy* Get() { return DataSets<ServerData>::Get<NetAssetDataProxy>(ServerData::Asset); }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  std::shared_ptr<const PicAssetConfig> GetPicAssetConfig(const std::string& picName) const;
  // Whether the image of the player's finished painting is missing on this device, but the server has an
  // image of the painted picture.
  static bool HasLostThumbnail(const std::string& picName, PicAspectType aspect);
  const std::string& GetUiImageUrl(const std::string& imageName) const;  // empty if unknown
  void AddOrModifyUiImage(const std::string& imageName, const std::string& url);

private:
  void OnServerFiles(const ServerFiles& files);
  void AddBuiltinPictures();
  void AddPicAssetConfig(const TempData_BasePicture& picture);

  // File paths that are saved between runs.
  struct Stored {
    std::map<std::string, NetUiImageConfig> images;  // by image name
    RecordStore<PicAssetConfig> pictures{20'000};
  };
  static Stored Read(bool isOldVersion);

  Stored m_known;
};

}  // namespace vessa
