#include "data/FileHelper.h"

#include <algorithm>
#include <filesystem>

#include "data/PathDefine.h"
#include "engine/base/Json.h"
#include "loading/DataCacheManager.h"
#include "sdk/SDKManager.h"

namespace vessa {

void FileHelper::SavePicData(PictureSaveData data)
{
  const std::string path = PathDefine::GetPicSaveDataPath(data.picNameID);
  if (path.empty())
    return;
  if (SDKManager* const phone = SDKManager::Instance())
    data.appVersion = phone->GetAppVersion();
  Files::Save(
      path, [data = std::move(data)] { return ToJson(data); }, Files::Previous::Keep);
}

Files::Found FileHelper::LoadPicSaveData(const std::string& picNameID, PictureSaveData& data)
{
  const std::string path = PathDefine::GetPicSaveDataPath(picNameID);
  return path.empty() ? Files::Found::Missing : Files::TryLoad(path, [&](const std::string& bytes) {
    PictureSaveData read;
    const bool isGood = FromJson(bytes, read);
    if (isGood)
      data = std::move(read);
    return isGood;
  });
}

std::optional<PictureSaveData> FileHelper::LoadPicSaveData(const std::string& picNameID)
{
  PictureSaveData data;
  const bool isThere = LoadPicSaveData(picNameID, data) == Files::Found::There;
  return isThere ? std::optional(std::move(data)) : std::nullopt;
}

void FileHelper::SavePaintedPicture(const std::string& picNameID,
                                    std::shared_ptr<const PaintedPicture> painting, Ref<const Tracked> owner,
                                    std::function<void(bool)> onFinish)
{
  if (SafeName(picNameID).empty())
    return onFinish ? onFinish(false) : void();
  const bool isWallpaper = painting->IsWallpaper();
  const PicAspectType aspect = ToAspect(isWallpaper);
  const Vec2Int high = isWallpaper ? Vec2Int{700, 1400} : Vec2Int{1024, 1024},
                low = isWallpaper ? Vec2Int{350, 700} : Vec2Int{400, 400};
  const auto isGood = std::make_shared<bool>(true);
  const auto save = [&](PicTextureType type, std::function<std::string()> make,
                        std::function<void(bool)> done) {
    Files::Save(owner, PathDefine::GetPicTexturePath(picNameID, type, aspect), std::move(make),
                Files::Previous::Derived, std::move(done));
    if (DataCacheManager* const cache = DataCacheManager::InstanceNotAutoCreate())
      cache->RemoveTextureCache({picNameID, type, aspect});  // The cached texture shows the old painting.
  };
  save(
      PicTextureType::Paint_Low,
      [painting, high, low] {
        return EncodePng(Resize(painting->Draw(high), low.x, low.y), painting->GetNote());
      },
      [isGood](bool success) { *isGood = success; });
  save(
      PicTextureType::Paint_High,
      [painting, high] { return EncodePng(painting->Draw(high), painting->GetNote()); },
      [isGood, onFinish = std::move(onFinish)](bool success) {
        if (onFinish)
          onFinish(*isGood && success);
      });
}

void FileHelper::DeletePicSaveDataAndTex(const std::string& picNameID)
{
  if (DataCacheManager* const cache = DataCacheManager::InstanceNotAutoCreate())
    cache->RemoveTextureCache(picNameID);
  if (SafeName(picNameID).empty())
    return;
  const Files::Together inThisOrder;
  for (const auto type : {PicTextureType::Paint_Low, PicTextureType::Paint_High}) {
    for (const auto aspect : {PicAspectType::Normal, PicAspectType::Wallpaper})
      Files::Delete(PathDefine::GetPicTexturePath(picNameID, type, aspect), Files::Previous::Derived);
  }
  // Deleted last: if the program is killed before, the next start finds this file and deletes the images
  // again.
  Files::Delete(PathDefine::GetPicSaveDataPath(picNameID));
}

std::vector<std::string> FileHelper::GetAllPicSaveDataPicNameList()
{
  std::vector<std::string> names = Files::List("PicSave", ".pg");
  for (std::string& name : names)
    name.resize(name.size() - 3);
  return names;
}

void FileHelper::DeleteNpicFileAsync(const std::vector<std::string>& picNames)
{
  for (const std::string& picName : picNames) {
    if (const std::string path = PathDefine::GetDownloadedImageDataPath(picName); !path.empty())
      Files::Delete(path);
  }
}

void FileHelper::CheckVideoCacheFileAndDeleteSomeIfNeed()
{
  constexpr std::size_t many = 6, tooMany = 3;
  std::error_code error;
  std::vector<std::pair<std::filesystem::file_time_type, std::string>> films;
  for (const std::string& name : Files::List("_VideoCache")) {
    const std::string path = Files::DataFolder() + PathDefine::GetVideoCachePath(name);
    films.push_back({std::filesystem::last_write_time(path, error), path});
  }
  if (films.size() < many)
    return;
  std::ranges::sort(films);
  for (std::size_t i = 0; i < tooMany; ++i)
    Files::Delete(films[i].second);
}

bool FileHelper::Copy(const std::string& from, const std::string& to, bool overwrite)
{
  std::string bytes;
  if ((!overwrite && Files::Exists(to)) || Files::Read(from, bytes) != Files::Found::There)
    return false;
  Files::Save(to, std::move(bytes));
  return true;
}

}  // namespace vessa
