#include "net/NetUrlDefine.h"

namespace vessa {

NetUrl NetUrlDefine::GetPicImageDataUrl(const std::string&)
{
  return {};
}

NetUrl NetUrlDefine::GetPicIconUrl(const std::string&, PicAspectType, bool)
{
  return {};
}

NetUrl NetUrlDefine::GetNetImageIconUrl(const std::string& imageNameID, PicSourceType source)
{
  if (source == PicSourceType::Album)
    return NetUrl::OnCdn("/vessa/1.0/achievement_badge_pics/" + imageNameID + ".png");
  return {};
}

NetUrl NetUrlDefine::GetBackupImageDataTextureUrl(const std::string& picNameID, bool isColorTex)
{
  return NetUrl::OnCdn(isColorTex ? "/release/1.0/Colorful/" + picNameID + ".jpg"
                                  : "/release/1.0/Frame/" + picNameID + ".png");
}

NetUrl NetUrlDefine::GetEndingFrameUrl(int sizeType)
{
  return NetUrl::OnCdn(std::string("/vessa/1.0/ending_frames/endingFrames") + (sizeType == 0 ? "1" : "2"));
}

NetUrl NetUrlDefine::GetInnerVideoUrl(const std::string& videoName)
{
  return NetUrl::OnCdn("/vessa/1.0/inner_video_ads/" + videoName + ".mp4");
}

NetUrl NetUrlDefine::GetFAQPictureUrl(const std::string& fileName)
{
  return NetUrl::OnCdn("/vessa/1.0/faq_pics/" + fileName);
}

}  // namespace vessa
