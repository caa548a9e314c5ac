/*
 * Remembers under which paths picture files and user interface images lie on the CDN hosts, and
 * answers lookups from memory. Load() first takes over the saved paths and then fills gaps from
 * the built-in picture list. Afterwards the onServerFiles event brings newer paths, which
 * overwrite the known ones. Changes only mark the data as dirty until WriteToFile() saves them,
 * and nothing from the server is accepted before loading is done.
 */
#include "net/NetAssetDataProxy.h"

#include "config/ConfigDataProxy.h"
#include "data/ArchiveWriter.h"
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "net/NetFeatureDataProxy.h"
#include "net/ServerFiles.h"
#include "net/ServerRecords.h"

namespace vessa {

static std::string GetAssetPath()
{
  return PathDefine::GetNewConfigSavePath("__NetAssetDataJsonKey");
}

// Content of the file that stores the paths of all files on the CDN hosts.
struct AssetDataInfo {
  std::map<std::string, NetUiImageConfig> uiIconDic;
  std::map<std::string, PicAssetConfig> picDic;
  int version = 2;
};
REFLECT(AssetDataInfo, uiIconDic, picDic, version)

std::string ToArchiveText(const PicAssetConfig& config)
{
  // Writes one member of the JSON object picDic, with the name as its key: a picture "cat" becomes
  // "cat":{"nameId":"cat",...}. Read() gets this back as a map entry, so the key must equal
  // nameId.
  return ToJson(config.nameId) + ":" + ToJson(config);
}

void NetAssetDataProxy::Init()
{
  ServerFilesReader::Instance()->Init();
  onServerFiles.Subscribe(this, &NetAssetDataProxy::OnServerFiles);
}

NetAssetDataProxy::Stored NetAssetDataProxy::Read(bool isOldVersion)
{
  auto info = ReadArchive<AssetDataInfo>(GetAssetPath(), isOldVersion, "__NetAssetDataPrefKey");
  Stored stored{.images = std::move(info.uiIconDic)};
  for (auto& [name, config] : info.picDic)
    stored.pictures.Put(name, [&config](PicAssetConfig& known) { known = std::move(config); });
  return stored;
}

void NetAssetDataProxy::Load()
{
  LoadBeside(&Read, [this](Stored stored) {
    m_known = std::move(stored);
    // Must come after the assignment, which would otherwise discard the built-in entries. It also
    // needs the stored records to see which pictures are already known.
    AddBuiltinPictures();
  });
}

// Adds the file paths of the built-in pictures that the server hasn't described yet.
void NetAssetDataProxy::AddBuiltinPictures()
{
  const ConfigDataProxy* const builtin = ConfigDataProxy::Get();
  if (!builtin)
    return;
  for (const TempData_GalleryPicture& picture : builtin->GetPicConfigList()) {
    if (!GetPicAssetConfig(picture.picName))
      AddPicAssetConfig(picture);
  }
}

void NetAssetDataProxy::WriteToFile()
{
  // Before loading is done, m_known lacks the stored paths, and saving it would lose them.
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  Files::Save(GetAssetPath(),
              ArchiveWriter(AssetDataInfo{.uiIconDic = m_known.images})
                  .With(&AssetDataInfo::picDic, m_known.pictures),
              Files::Previous::Spare);
}

std::shared_ptr<const PicAssetConfig> NetAssetDataProxy::GetPicAssetConfig(const std::string& picName) const
{
  return m_known.pictures.Find(picName);
}

bool NetAssetDataProxy::HasLostThumbnail(const std::string& picName, PicAspectType aspect)
{
  const auto files =
      Get() && DataHelper::IsPicShouldRecover(picName) ? Get()->GetPicAssetConfig(picName) : nullptr;
  return files && !files->GetThumbnailColorUrl(aspect).empty();
}

const std::string& NetAssetDataProxy::GetUiImageUrl(const std::string& imageName) const
{
  // The function returns a reference, so a miss needs a string that outlives the call.
  static const std::string none;
  const auto found = m_known.images.find(imageName);
  return found == m_known.images.end() ? none : found->second.url;
}

void NetAssetDataProxy::AddOrModifyUiImage(const std::string& imageName, const std::string& url)
{
  if (imageName.empty())
    Log::Error("NetAssetDataProxy => __AddUiImageToDic failed, icon.nameId is null");
  else if (url.empty())
    Log::Error("NetAssetDataProxy => __AddUiImageToDic failed, icon.url is null");
  // An entry that arrives before loading is done is dropped, since Load() replaces m_known as a
  // whole.
  if (!IsDone() || imageName.empty() || url.empty())
    return;
  m_known.images[imageName] = {imageName, url};
  MarkDirty();
}

void NetAssetDataProxy::OnServerFiles(const ServerFiles& files)
{
  if (!IsDone())
    return;
  for (const ServerImage& image : files.images)
    AddOrModifyUiImage(image.name, image.path);
  for (const TempData_BasePicture* const picture : files.pictures)
    AddPicAssetConfig(*picture);
  SaveSoon();
}

// Doesn't check IsDone() itself, since AddBuiltinPictures() calls it from within the load
// callback. OnServerFiles() makes that check for the server's records.
void NetAssetDataProxy::AddPicAssetConfig(const TempData_BasePicture& picture)
{
  if (picture.picName.empty()) {
    Log::Error("NetAssetDataProxy => __AddPicAssetConfig(TempData_BasePicture) failed, picName is null");
    return;
  }
  m_known.pictures.Put(picture.picName, [&](PicAssetConfig& config) {
    config.nameId = picture.picName;
    config.npicUrl = picture.picNpic.url;
    config.thumbnailUrl = picture.picThumbnail.url;
    config.thumbnailColorUrl = picture.picColorfulThumbnail.url;
    config.wallpaperThumbnailUrl = picture.picWallpaperThumbnail.url;
    config.wallpaperThumbnailColorUrl = picture.picColorfulWallpaperThumbnail.url;
    // Leaves only the lambda, so the steps after Put() still run. Pictures of other types keep the
    // three animation paths as they were, which means empty in a new record.
    if (PictureSelfType(picture.picType) != PictureSelfType::Animate)
      return;
    config.faLineUrl = picture.picFaLine.url;
    config.faColorUrl = picture.picFaColor.url;
    config.abUrl = picture.picAb.url;
  });
  if (auto* const features = NetFeatureDataProxy::Get())
    features->AddOrModifyFeaturePicInfo(picture);
  MarkDirty();
}

}  // namespace vessa
