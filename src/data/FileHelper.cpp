#include "data/FileHelper.h"

#include "data/DataCacheManager.h"
#include "data/PathDefine.h"
#include "engine/Files.h"
#include "engine/Json.h"

namespace vessa {

static constexpr int currentDataVersion = 1;

void FileHelper::SavePicData(PictureSaveData data)
{
  const std::string path = PathDefine::GetPicSaveDataPath(data.picNameID);
  if (path.empty())
    return;
  data.dataVersion = currentDataVersion;
  Files::Save(
      path, [data = std::move(data)] { return ToJson(data); }, Files::Previous::Keep);
}

std::optional<PictureSaveData> FileHelper::LoadPicSaveData(const std::string& picNameID)
{
  PictureSaveData data;
  const std::string path = PathDefine::GetPicSaveDataPath(picNameID);
  const auto read = [&](const std::string& bytes) { return FromJson(bytes, data); };
  if (path.empty() || !Files::Load(path, read))
    return std::nullopt;
  return data;
}

void FileHelper::SavePaintedTexture(const std::string& picNameID, PicTextureType type, PicAspectType aspect,
                                    std::function<Pixels()> draw)
{
  const std::string path = PathDefine::GetPicTexturePath(picNameID, type, aspect);
  if (path.empty())
    return;
  Files::Save(path, [draw = std::move(draw)] { return EncodePng(draw()); });
  if (DataCacheManager* const cache = DataCacheManager::InstanceNotAutoCreate())
    cache->RemoveTextureCache({picNameID, type, aspect});  // outdated
}

void FileHelper::DeletePicSaveDataAndTex(const std::string& picNameID)
{
  if (DataCacheManager* const cache = DataCacheManager::InstanceNotAutoCreate())
    cache->RemoveTextureCache(picNameID);
  std::vector<std::string> paths = {PathDefine::GetPicSaveDataPath(picNameID)};
  for (const auto type : {PicTextureType::Paint_Low, PicTextureType::Paint_High}) {
    for (const auto aspect : {PicAspectType::Normal, PicAspectType::Wallpaper})
      paths.push_back(PathDefine::GetPicTexturePath(picNameID, type, aspect));
  }
  for (const std::string& path : paths) {
    if (!path.empty())
      Files::Delete(path);
  }
}

}  // namespace vessa
