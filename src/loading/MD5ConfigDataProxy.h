#pragma once

#include <string>
#include <unordered_map>

#include "net/RecordStore.h"
#include "net/ServerDataProxy.h"

namespace vessa {

struct ServerFiles;

enum class PicMD5Type : std::int32_t { ImageData, ImageIcon, ImageIcon_Wallpaper };

// The MD5 hashes of a picture's files: the picture itself (npic) and its thumbnails.
struct PicMD5 {
  std::string picNameID;
  std::string md5_npic;
  std::string md5_thumbnail;
  std::string md5_wallpaperThumbnail;
};
REFLECT(PicMD5, picNameID, md5_npic, md5_thumbnail, md5_wallpaperThumbnail)
// The hash of a bundle that belongs to an animated picture.
struct AssetbundleMD5 {
  std::string bundleFileName;
  std::string md5;
};
REFLECT(AssetbundleMD5, bundleFileName, md5)
// The hash of an image that the server supplies for the user interface.
struct UiImageMD5 {
  std::string nameID;
  std::string md5;
};
REFLECT(UiImageMD5, nameID, md5)

// Decides whether a downloaded file is still up to date, by comparing its stored MD5 hash with that of the
// server. Until the server has sent a hash in this run, every file with a stored hash counts as up to date.
class MD5ConfigDataProxy : public ServerDataProxy {
public:
  MD5ConfigDataProxy() : ServerDataProxy("MD5ConfigDataProxy", 3) {}

  static MD5ConfigDataProxy* Get()
  {
    return DataSets<LocalData>::Get<MD5ConfigDataProxy>(LocalData::MD5Config);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  // Return whether the file must be downloaded.
  bool CheckPicUpdate(const std::string& picNameID, PicMD5Type md5Type) const;
  bool CheckAssetbundleUpdate(const std::string& bundleFileName) const;
  bool CheckUiImageUpdate(const std::string& nameID) const;

  // Store the server's hash of a downloaded file, or the hash of dataBytes if the server has sent none. Must
  // be called after the file was written.
  void OnPicUpdateSuccess(const std::string& picNameID, PicMD5Type md5Type, std::string_view dataBytes);
  void OnAssetbundleUpdateSuccess(const std::string& bundleFileName, std::string_view dataBytes);
  void OnUiImageUpdateSuccess(const std::string& nameID, std::string_view dataBytes);

private:
  // Hashes of the files stored on this device
  struct Local {
    RecordStore<PicMD5> pictures{20'000};
    RecordStore<AssetbundleMD5> bundles;
    RecordStore<UiImageMD5> images;
  };
  // Hashes that the server has sent in this run
  struct Net {
    std::unordered_map<std::string, PicMD5> pictures;
    std::unordered_map<std::string, std::string> bundles;
    std::unordered_map<std::string, std::string> images;
  };
  static Local Read(bool isOldVersion);
  void AddBuiltinPictures();
  void OnServerFiles(const ServerFiles& files);

  Local m_local;
  Net m_net;
};

}  // namespace vessa
