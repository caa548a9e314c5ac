#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "data/PictureSaveData.h"
#include "engine/base/Ref.h"
#include "engine/files/Files.h"
#include "paint/PaintedPicture.h"

// Reads and writes the player's paintings in the data folder. Saving doesn't wait for the disk.
namespace vessa::FileHelper {

void SavePicData(PictureSaveData data);
// If there is no readable file, "data" isn't changed.
Files::Found LoadPicSaveData(const std::string& picNameID, PictureSaveData& data);
// Returns nothing if there is no readable file.
std::optional<PictureSaveData> LoadPicSaveData(const std::string& picNameID);
// Saves the small and the large thumbnail, which are drawn on a background thread. onFinish receives whether
// both were written. It isn't called if the owner is null or has been destroyed.
void SavePaintedPicture(const std::string& picNameID, std::shared_ptr<const PaintedPicture> painting,
                        Ref<const Tracked> owner = {}, std::function<void(bool)> onFinish = {});
void DeletePicSaveDataAndTex(const std::string& picNameID);
// Returns the names of all paintings. Can be called on any thread.
std::vector<std::string> GetAllPicSaveDataPicNameList();

void DeleteNpicFileAsync(const std::vector<std::string>& picNames);  // Deletes downloaded picture files.

// If there are six or more cached videos, deletes the oldest three. Videos are created again when they are
// needed.
void CheckVideoCacheFileAndDeleteSomeIfNeed();

bool Copy(const std::string& from, const std::string& to, bool overwrite);

}  // namespace vessa::FileHelper
