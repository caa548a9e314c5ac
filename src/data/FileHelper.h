#pragma once

#include <functional>
#include <optional>
#include <string>

#include "data/PictureSaveData.h"
#include "engine/Pixels.h"
#include "paint/PicData.h"

// What the player has painted, as files of the data folder. Saving never waits for the disk.
namespace vessa::FileHelper {

void SavePicData(PictureSaveData data);
std::optional<PictureSaveData> LoadPicSaveData(const std::string& picNameID);
// The picture is drawn beside the main thread, when it is needed.
void SavePaintedTexture(const std::string& picNameID, PicTextureType type, PicAspectType aspect,
                        std::function<Pixels()> draw);
void DeletePicSaveDataAndTex(const std::string& picNameID);

}  // namespace vessa::FileHelper
