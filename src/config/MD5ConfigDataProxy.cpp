#include "config/MD5ConfigDataProxy.h"

namespace vessa {

bool MD5ConfigDataProxy::CheckPicUpdate(const std::string&, PicMD5Type) const
{
  return false;
}

bool MD5ConfigDataProxy::CheckAssetbundleUpdate(const std::string&) const
{
  return false;
}

bool MD5ConfigDataProxy::CheckUiImageUpdate(const std::string&) const
{
  return false;
}

void MD5ConfigDataProxy::OnPicUpdateSuccess(const std::string&, PicMD5Type, std::string_view) {}
void MD5ConfigDataProxy::OnAssetbundleUpdateSuccess(const std::string&, std::string_view) {}
void MD5ConfigDataProxy::OnUiImageUpdateSuccess(const std::string&, std::string_view) {}

}  // namespace vessa
