#pragma once

#include <string>

#include "framework/DataSets.h"

namespace vessa {

enum class PicMD5Type : std::int32_t { ImageData, ImageIcon, ImageIcon_Wallpaper };

// Knows whether a stored file is still the one that the server has. Until the server has listed a file in
// this run, the stored one counts as current.
class MD5ConfigDataProxy : public IDataSet {
public:
  static MD5ConfigDataProxy* Get()
  {
    return DataSets<LocalData>::Get<MD5ConfigDataProxy>(LocalData::MD5Config);
  }

  // Whether the file has to be loaded.
  bool CheckPicUpdate(const std::string& picNameID, PicMD5Type md5Type) const;
  bool CheckAssetbundleUpdate(const std::string& bundleFileName) const;
  bool CheckUiImageUpdate(const std::string& nameID) const;

  // Notes a loaded file, once it has been written.
  void OnPicUpdateSuccess(const std::string& picNameID, PicMD5Type md5Type, std::string_view dataBytes);
  void OnAssetbundleUpdateSuccess(const std::string& bundleFileName, std::string_view dataBytes);
  void OnUiImageUpdateSuccess(const std::string& nameID, std::string_view dataBytes);
};

}  // namespace vessa
