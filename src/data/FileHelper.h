#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "data/PictureSaveData.h"
#include "engine/base/Ref.h"
#include "engine/files/Files.h"
#include "paint/PaintedPicture.h"

// What the player has painted, as files of the data folder. Saving never waits for the disk.
namespace vessa::FileHelper {

void SavePicData(PictureSaveData data);
// Without a good one the data stays as it is.
Files::Found LoadPicSaveData(const std::string& picNameID, PictureSaveData& data);
std::optional<PictureSaveData> LoadPicSaveData(const std::string& picNameID);  // for those who only look
// Both thumbnails, drawn beside the main thread. The answer, if somebody wants one, tells whether they are
// written.
void SavePaintedPicture(const std::string& picNameID, std::shared_ptr<const PaintedPicture> painting,
                        Ref<const Tracked> owner = {}, std::function<void(bool)> onFinish = {});
void DeletePicSaveDataAndTex(const std::string& picNameID);
std::vector<std::string> GetAllPicSaveDataPicNameList();  // of all paintings; on any thread

void DeleteNpicFileAsync(const std::vector<std::string>& picNames);  // the downloaded files

// Films are made again when they are wanted: of six or more the oldest three go.
void CheckVideoCacheFileAndDeleteSomeIfNeed();

bool Copy(const std::string& from, const std::string& to, bool overwrite);

}  // namespace vessa::FileHelper
