#pragma once

#include <string>

#include "data/PicData.h"
#include "framework/Engine.h"

// Paths of saved and downloaded files, relative to the data folder. A name that would lead out of its folder
// gives an empty path.
namespace vessa {

enum class AssetbundleType : std::int32_t { APScene, FAData_Line, FAData_Color };

namespace PathDefine {

// Returns a path relative to the folders of shipped files, not to the data folder.
std::string GetLocalImageDataSubPath(const std::string& picNameID);
std::string GetDownloadedImageDataPath(const std::string& picNameID);
std::string GetBuiltinThumbnailPath(const std::string& picNameID);
// Returns the path of a thumbnail, painted or unpainted, or of an image of the server. Other texture types
// have no file and return an empty path.
std::string GetPicTexturePath(const std::string& picNameID, PicTextureType type, PicAspectType aspect);
std::string GetBackupImageDataTexturePath(const std::string& picNameID, bool isColorTex);
std::string GetPicSaveDataPath(const std::string& picNameID);
std::string GetAssetbundleFileName(AssetbundleType type, const std::string& picNameID);
std::string GetDownloadedAssetbundlePath(AssetbundleType type, const std::string& fileName);

std::string GetPlayerSavePath(const std::string& name);
std::string GetNewConfigSavePath(const std::string& name);
std::string GetNetPicConfigSavePath(const std::string& name);
std::string GetConfigMD5DataPath();
std::string GetStatisticsSavaDataPath();       // which analytics steps were already reported
std::string GetStatisticsDataPath();           // statistics about how much the player paints
std::string GetLiquidityStatisticsDataPath();  // totals of the player's actions, for reported milestones
std::string GetPetPath(const std::string& name);

std::string GetInnerVideoPath(const std::string& videoName);
std::string GetVideoCachePath(const std::string& nameWithExtension);
std::string GetNetVideoFrameEndingPath(const std::string& nameWithExtension, bool isWallpaper);
std::string GetVideoRecordFrameCachePath(const std::string& nameWithExtension);
std::string GetTempCacheFilePath(const std::string& name);
std::string GetDebugSaveFilePath(const std::string& nameWithExtension);

}  // namespace PathDefine

}  // namespace vessa
