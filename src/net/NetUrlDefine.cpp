#include "net/NetUrlDefine.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/Ask.h"
#include "net/NetAssetDataProxy.h"

namespace vessa {

// Returns the paths of a picture's files, or null if the server hasn't sent them yet.
static std::shared_ptr<const PicAssetConfig> FindAssets(const std::string& picNameID)
{
  return Ask(&NetAssetDataProxy::GetPicAssetConfig, picNameID);
}

// Returns the CDN address of a path. An empty path gives an empty address.
static NetUrl Below(const std::string& path)
{
  return path.empty() ? NetUrl() : NetUrl::OnCdn(path.starts_with('/') ? path : "/" + path);
}

NetUrl NetUrlDefine::GetPicImageDataUrl(const std::string& picNameID)
{
  const auto assets = FindAssets(picNameID);
  if (!assets)
    Log::Error(Format("获取图片的npic的url失败, 找不到图片{0}的数据", picNameID));
  else if (assets->npicUrl.empty())
    Log::Error(Format("获取图片的npic的url失败, picName = {0}", picNameID));
  return assets ? Below(assets->npicUrl) : NetUrl();
}

NetUrl NetUrlDefine::GetPicIconUrl(const std::string& picNameID, PicAspectType aspect, bool isColorPic)
{
  const auto assets = FindAssets(picNameID);
  if (!assets) {
    Log::Warning(Format("获取图片的缩略图url失败, 找不到图片{0}的数据", picNameID));
    return {};
  }
  const std::string& path =
      isColorPic ? assets->GetThumbnailColorUrl(aspect) : assets->GetThumbnailUrl(aspect);
  if (path.empty())
    Log::Error(Format("获取图片的缩略图url失败, picName = {0}", picNameID));
  return Below(path);
}

NetUrl NetUrlDefine::GetNetImageIconUrl(const std::string& imageNameID, PicSourceType source)
{
  if (source == PicSourceType::Album)
    return NetUrl::OnCdn(Format("/vessa/{0}/achievement_badge_pics/{1}.png", kAPIVersion, imageNameID));
  return Ask<NetAssetDataProxy>([&](auto& assets) { return Below(assets.GetUiImageUrl(imageNameID)); });
}

NetUrl NetUrlDefine::GetAssetbundleUrl(AssetbundleType bundleType, const std::string& picNameID)
{
  constexpr const char* names[] = {"APScene", "FAData_Line", "FAData_Color"};
  const auto assets = FindAssets(picNameID);
  if (!assets) {
    Log::Error(Format("获取图片的AssetBundle失败, 找不到图片{0}的数据, AB类型:{1}", picNameID,
                      names[int(bundleType)]));
    return {};
  }
  const std::string& path = bundleType == AssetbundleType::APScene       ? assets->abUrl
                            : bundleType == AssetbundleType::FAData_Line ? assets->faLineUrl
                                                                         : assets->faColorUrl;
  if (path.empty())
    Log::Error(
        Format("获取图片的AssetBundle失败, picName = {0}, AB类型:{1}", picNameID, names[int(bundleType)]));
  return Below(path);
}

NetUrl NetUrlDefine::GetActivityAssetbundleUrl(const std::string& assetUrl)
{
  return Below(assetUrl);
}

NetUrl NetUrlDefine::GetBackupImageDataTextureUrl(const std::string& picNameID, bool isColorTex)
{
  const char* const pattern = isColorTex ? "/{0}/{1}/Colorful/{2}.jpg" : "/{0}/{1}/Frame/{2}.png";
  return NetUrl::OnCdn(Format(pattern, "release", kAPIVersion, picNameID));
}

NetUrl NetUrlDefine::GetEndingFrameUrl(int sizeType)
{
  return NetUrl::OnCdn(
      Format("/vessa/{0}/ending_frames/{1}", kAPIVersion, sizeType == 0 ? "endingFrames1" : "endingFrames2"));
}

NetUrl NetUrlDefine::GetInnerVideoUrl(const std::string& videoName)
{
  return NetUrl::OnCdn(Format("/vessa/{0}/inner_video_ads/{1}.mp4", kAPIVersion, videoName));
}

NetUrl NetUrlDefine::GetFAQPictureUrl(const std::string& fileName)
{
  return NetUrl::OnCdn(Format("/vessa/{0}/faq_pics/{1}", kAPIVersion, fileName));
}

}  // namespace vessa
