#include "net/NetAssetDataProxy.h"

#include "engine/Log.h"
#include "net/ServerFiles.h"
#include "net/ServerRecords.h"

namespace vessa {

void NetAssetDataProxy::Init()
{
  ServerFilesReader::Instance()->Init();
  onServerFiles.Subscribe(this, &NetAssetDataProxy::OnServerFiles);
}

void NetAssetDataProxy::Load() {}

void NetAssetDataProxy::WriteToFile() {}

std::shared_ptr<const PicAssetConfig> NetAssetDataProxy::GetPicAssetConfig(const std::string& picName) const
{
  return m_pictures.Find(picName);
}

const std::string& NetAssetDataProxy::GetUiImageUrl(const std::string& imageName) const
{
  static const std::string none;
  const auto found = m_images.find(imageName);
  return found == m_images.end() ? none : found->second;
}

void NetAssetDataProxy::AddOrModifyUiImage(const std::string& imageName, const std::string& url)
{
  if (imageName.empty())
    Log::Error("NetAssetDataProxy => __AddUiImageToDic failed, icon.nameId is null");
  else if (url.empty())
    Log::Error("NetAssetDataProxy => __AddUiImageToDic failed, icon.url is null");
  else
    m_images[imageName] = url;
}

void NetAssetDataProxy::OnServerFiles(const ServerFiles& files)
{
  for (const ServerImage& image : files.images)
    AddOrModifyUiImage(image.name, image.path);
  for (const TempData_BasePicture* const picture : files.pictures)
    AddPicAssetConfig(*picture);
}

void NetAssetDataProxy::AddPicAssetConfig(const TempData_BasePicture& picture)
{
  if (picture.picName.empty()) {
    Log::Error("NetAssetDataProxy => __AddPicAssetConfig(TempData_BasePicture) failed, picName is null");
    return;
  }
  m_pictures.Put(picture.picName, [&](PicAssetConfig& config) {
    config.nameId = picture.picName;
    config.npicUrl = picture.picNpic.url;
    config.thumbnailUrl = picture.picThumbnail.url;
    config.thumbnailColorUrl = picture.picColorfulThumbnail.url;
    config.wallpaperThumbnailUrl = picture.picWallpaperThumbnail.url;
    config.wallpaperThumbnailColorUrl = picture.picColorfulWallpaperThumbnail.url;
    if (PictureSelfType(picture.picType) != PictureSelfType::Animate)
      return;
    config.faLineUrl = picture.picFaLine.url;
    config.faColorUrl = picture.picFaColor.url;
    config.abUrl = picture.picAb.url;
  });
}

}  // namespace vessa
