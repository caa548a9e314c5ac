#include "loading/MD5ConfigDataProxy.h"

#include "config/ConfigDataProxy.h"
#include "data/ArchiveWriter.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "framework/AppConst.h"
#include "framework/tools/GameUtil.h"
#include "net/ServerFiles.h"
#include "net/ServerRecords.h"

namespace vessa {

namespace {

// Content of the file that stores the hashes of all downloaded files.
struct ConfigMD5Info {
  std::vector<PicMD5> picMD5s;
  std::vector<AssetbundleMD5> assetbundleMD5s;
  std::vector<UiImageMD5> uiImageMD5s;
  int version = 1;
  int targetVersion = 1;  // written for other versions of the game; never read
};
REFLECT(ConfigMD5Info, picMD5s, assetbundleMD5s, uiImageMD5s, version, targetVersion)

template <class T>
void Fill(RecordStore<T>& store, std::vector<T>& records, std::string T::*name)
{
  for (T& record : records)
    store.Put(std::string(record.*name), [&record](T& known) { known = std::move(record); });
}

std::string PicMD5::*FieldOf(PicMD5Type type)
{
  return type == PicMD5Type::ImageData   ? &PicMD5::md5_npic
         : type == PicMD5Type::ImageIcon ? &PicMD5::md5_thumbnail
                                         : &PicMD5::md5_wallpaperThumbnail;
}

// Returns the server's hash, which can be empty, or else the hash of the bytes. Returns nothing if there is
// neither.
std::optional<std::string> HashOf(const std::string* said, std::string_view dataBytes)
{
  std::string hash = said ? *said : GameUtil::ComputeMD5FromBytes(dataBytes, true);
  return said || !hash.empty() ? std::optional(std::move(hash)) : std::nullopt;
}

const std::string* FindIn(const std::unordered_map<std::string, std::string>& hashes, const std::string& name)
{
  const auto found = hashes.find(name);
  return found == hashes.end() ? nullptr : &found->second;
}

template <class T>
bool HasChanged(const RecordStore<T>& local, const std::string& name, const std::string* net)
{
  const auto known = local.Find(name);
  return !name.empty() && (!known || (net && known->md5 != *net));
}

}  // namespace

void MD5ConfigDataProxy::Init()
{
  ServerFilesReader::Instance()->Init();
  onServerFiles.Subscribe(this, &MD5ConfigDataProxy::OnServerFiles);
}

MD5ConfigDataProxy::Local MD5ConfigDataProxy::Read(bool isOldVersion)
{
  auto info =
      ReadArchive<ConfigMD5Info>(PathDefine::GetConfigMD5DataPath(), isOldVersion, "__MD5ConfigDataPrefKey");
  Local local;
  Fill(local.pictures, info.picMD5s, &PicMD5::picNameID);
  Fill(local.bundles, info.assetbundleMD5s, &AssetbundleMD5::bundleFileName);
  Fill(local.images, info.uiImageMD5s, &UiImageMD5::nameID);
  return local;
}

void MD5ConfigDataProxy::Load()
{
  LoadBeside(&Read, [this](Local local) {
    m_local = std::move(local);
    if (GlobalData::OfThisRun().isNewUser)
      AddBuiltinPictures();
  });
}

// Adds the hashes of the pictures that ship with the game.
void MD5ConfigDataProxy::AddBuiltinPictures()
{
  const ConfigDataProxy* const builtin = ConfigDataProxy::Get();
  if (!builtin)
    return;
  for (const TempData_GalleryPicture& picture : builtin->GetPicConfigList()) {
    m_local.pictures.Put(picture.picName, [&picture](PicMD5& known) {
      known = {picture.picName, picture.picNpic.md5, picture.picThumbnail.md5, known.md5_wallpaperThumbnail};
    });
  }
  MarkDirty();
}

void MD5ConfigDataProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  Files::Save(PathDefine::GetConfigMD5DataPath(),
              ArchiveWriter(ConfigMD5Info())
                  .With(&ConfigMD5Info::picMD5s, m_local.pictures)
                  .With(&ConfigMD5Info::assetbundleMD5s, m_local.bundles)
                  .With(&ConfigMD5Info::uiImageMD5s, m_local.images),
              Files::Previous::Spare);
}

void MD5ConfigDataProxy::OnServerFiles(const ServerFiles& files)
{
  for (const ServerImage& image : files.images) {
    if (image.md5.empty())
      Log::Error("md5 IsNullOrEmpty");
    else
      m_net.images[image.name] = image.md5;
  }
  for (const TempData_BasePicture* const picture : files.pictures) {
    // The hashes of wallpaper thumbnails stay empty, so changes of these thumbnails aren't noticed.
    m_net.pictures[picture->picName] = {picture->picName, picture->picNpic.md5, picture->picThumbnail.md5,
                                        ""};
    if (!files.hasBundles || PictureSelfType(picture->picType) != PictureSelfType::Animate)
      continue;
    const std::string fileName = picture->picName + std::string(AppConst::kAssetbundleExtension);
    m_net.bundles["fa_line_" + fileName] = picture->picFaLine.md5;
    m_net.bundles["fa_color_" + fileName] = picture->picFaColor.md5;
    m_net.bundles[fileName] = picture->picAb.md5;
  }
}

bool MD5ConfigDataProxy::CheckPicUpdate(const std::string& picNameID, PicMD5Type md5Type) const
{
  const auto known = m_local.pictures.Find(picNameID);
  const auto net = m_net.pictures.find(picNameID);
  if (picNameID.empty() || !known)
    return !picNameID.empty();
  const auto field = FieldOf(md5Type);
  return net != m_net.pictures.end() && (*known).*field != net->second.*field;
}

bool MD5ConfigDataProxy::CheckAssetbundleUpdate(const std::string& bundleFileName) const
{
  return HasChanged(m_local.bundles, bundleFileName, FindIn(m_net.bundles, bundleFileName));
}

bool MD5ConfigDataProxy::CheckUiImageUpdate(const std::string& nameID) const
{
  return HasChanged(m_local.images, nameID, FindIn(m_net.images, nameID));
}

void MD5ConfigDataProxy::OnPicUpdateSuccess(const std::string& picNameID, PicMD5Type md5Type,
                                            std::string_view dataBytes)
{
  const auto field = FieldOf(md5Type);
  const auto net = m_net.pictures.find(picNameID);
  const auto md5 = HashOf(net == m_net.pictures.end() ? nullptr : &(net->second.*field), dataBytes);
  if (picNameID.empty() || !md5)
    return;
  m_local.pictures.Put(picNameID, [&](PicMD5& known) {
    known.picNameID = picNameID;
    known.*field = *md5;
  });
  MarkDirty();
}

void MD5ConfigDataProxy::OnAssetbundleUpdateSuccess(const std::string& bundleFileName,
                                                    std::string_view dataBytes)
{
  const auto md5 = HashOf(FindIn(m_net.bundles, bundleFileName), dataBytes);
  if (bundleFileName.empty() || !md5)
    return;
  m_local.bundles.Put(bundleFileName, [&](AssetbundleMD5& known) { known = {bundleFileName, *md5}; });
  MarkDirty();
}

void MD5ConfigDataProxy::OnUiImageUpdateSuccess(const std::string& nameID, std::string_view dataBytes)
{
  const auto md5 = HashOf(FindIn(m_net.images, nameID), dataBytes);
  if (nameID.empty() || !md5)
    return;
  m_local.images.Put(nameID, [&](UiImageMD5& known) { known = {nameID, *md5}; });
  MarkDirty();
}

}  // namespace vessa
