#pragma once

#include <string>

#include "data/PathDefine.h"
#include "data/PicData.h"
#include "net/NetUrl.h"

// Addresses of files on the CDN. The server names most files of a picture in the picture's record. Until it
// has sent the record, their addresses are empty, and this is logged.
namespace vessa::NetUrlDefine {

inline constexpr std::string_view kAPIVersion = "1.0";  // version in the paths of some files

NetUrl GetPicImageDataUrl(const std::string& picNameID);
NetUrl GetPicIconUrl(const std::string& picNameID, PicAspectType aspect, bool isColorPic);
NetUrl GetNetImageIconUrl(const std::string& imageNameID, PicSourceType source = PicSourceType::Default);
NetUrl GetAssetbundleUrl(AssetbundleType bundleType, const std::string& picNameID);
NetUrl GetActivityAssetbundleUrl(const std::string& assetUrl);
NetUrl GetBackupImageDataTextureUrl(const std::string& picNameID, bool isColorTex);
NetUrl GetEndingFrameUrl(int sizeType);
NetUrl GetInnerVideoUrl(const std::string& videoName);
NetUrl GetFAQPictureUrl(const std::string& fileName);

}  // namespace vessa::NetUrlDefine
