#include "data/FileHelper.h"

#include "engine/Files.h"
#include "engine/Json.h"

namespace vessa {

static constexpr int currentDataVersion = 1;

void FileHelper::SavePicData(PictureSaveData data)
{
  const std::string name = SafeName(data.picNameID);
  if (name.empty())
    return;
  data.dataVersion = currentDataVersion;
  Files::Save(
      "PicSave/" + name + ".pg", [data = std::move(data)] { return ToJson(data); }, Files::Previous::Keep);
}

std::optional<PictureSaveData> FileHelper::LoadPicSaveData(const std::string& picNameID)
{
  PictureSaveData data;
  const std::string name = SafeName(picNameID);
  const auto read = [&](const std::string& bytes) { return FromJson(bytes, data); };
  if (name.empty() || !Files::Load("PicSave/" + name + ".pg", read))
    return std::nullopt;
  return data;
}

void FileHelper::SavePaintedTexture(const std::string& picNameID, PicTextureType type, PicAspectType aspect,
                                    Pixels picture)
{
  const std::string name = SafeName(picNameID);
  if (name.empty())
    return;
  const std::string ending = std::string(type == PicTextureType::Paint_High ? "_PH" : "_PL") +
                             (aspect == PicAspectType::Wallpaper ? "_W" : "");
  Files::Save("PicTex/" + name + ending + ".png",
              [picture = std::move(picture)] { return EncodePng(picture); });
}

}  // namespace vessa
