#pragma once

#include <string>

#include "data/PicData.h"
#include "framework/Engine.h"

// Where each file of the player lies, below the data folder. A name that could lead out of its folder gives
// an empty path, which no file has.
namespace vessa {

enum class AssetbundleType : std::int32_t { APScene, FAData_Line, FAData_Color };

namespace PathDefine {

// Of a picture

std::string GetLocalImageDataSubPath(const std::string& picNameID);  // among the shipped files
std::string GetDownloadedImageDataPath(const std::string& picNameID);
std::string GetBuiltinThumbnailPath(const std::string& picNameID);
// Thumbnails, unpainted and painted; other kinds have no file.
std::string GetPicTexturePath(const std::string& picNameID, PicTextureType type, PicAspectType aspect);
std::string GetBackupImageDataTexturePath(const std::string& picNameID, bool isColorTex);
std::string GetPicSaveDataPath(const std::string& picNameID);
std::string GetAssetbundleFileName(AssetbundleType type, const std::string& picNameID);
std::string GetDownloadedAssetbundlePath(AssetbundleType type, const std::string& fileName);

// Archives

std::string GetPlayerSavePath(const std::string& name);
std::string GetNewConfigSavePath(const std::string& name);
std::string GetNetPicConfigSavePath(const std::string& name);
std::string GetConfigMD5DataPath();
std::string GetStatisticsSavaDataPath();       // which steps were reported
std::string GetStatisticsDataPath();           // how much the player paints
std::string GetLiquidityStatisticsDataPath();  // how far he has come
std::string GetPetPath(const std::string& name);

// Images, videos and what doesn't last

std::string GetInnerVideoPath(const std::string& videoName);
std::string GetVideoCachePath(const std::string& nameWithExtension);
std::string GetNetVideoFrameEndingPath(const std::string& nameWithExtension, bool isWallpaper);
std::string GetVideoRecordFrameCachePath(const std::string& nameWithExtension);
std::string GetTempCacheFilePath(const std::string& name);
std::string GetDebugSaveFilePath(const std::string& nameWithExtension);

}  // namespace PathDefine

}  // namespace vessa
