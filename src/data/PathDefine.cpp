#include "data/PathDefine.h"

#include "engine/files/Files.h"

namespace vessa {

static std::string Join(const char* folder, const std::string& name, const std::string& ending)
{
  const std::string safe = SafeName(name);
  return safe.empty() ? safe : folder + ("/" + safe) + ending;
}

std::string PathDefine::GetLocalImageDataSubPath(const std::string& picNameID)
{
  return Join("ImageDatas", picNameID, ".npic");
}

std::string PathDefine::GetDownloadedImageDataPath(const std::string& picNameID)
{
  return Join("PicRaw", picNameID, ".npic");
}

std::string PathDefine::GetBuiltinThumbnailPath(const std::string& picNameID)
{
  return Join("BuiltinPicTex", picNameID, ".png");
}

std::string PathDefine::GetPicTexturePath(const std::string& picNameID, PicTextureType type,
                                          PicAspectType aspect)
{
  const std::string ending = aspect == PicAspectType::Wallpaper ? "_W.png" : ".png";
  switch (type) {
    case PicTextureType::NoPaint_Low:
      return Join("PicTex", picNameID, ending);
    case PicTextureType::Paint_Low:
      return Join("PicTex", picNameID, "_PL" + ending);
    case PicTextureType::Paint_High:
      return Join("PicTex", picNameID, "_PH" + ending);
    case PicTextureType::NetImageIcon:
      return Join("NetImageIcon", picNameID, ".png");
    default:
      return {};
  }
}

std::string PathDefine::GetBackupImageDataTexturePath(const std::string& picNameID, bool isColorTex)
{
  return Join("PicTex_Backup", picNameID, isColorTex ? "_Color_Backup.jpg" : "_Line_Backup.png");
}

std::string PathDefine::GetPicSaveDataPath(const std::string& picNameID)
{
  return Join("PicSave", picNameID, ".pg");
}

std::string PathDefine::GetAssetbundleFileName(AssetbundleType type, const std::string& picNameID)
{
  const char* const beginning = type == AssetbundleType::FAData_Line    ? "fa_line_"
                                : type == AssetbundleType::FAData_Color ? "fa_color_"
                                                                        : "";
  return beginning + picNameID + ".aba";
}

std::string PathDefine::GetDownloadedAssetbundlePath(AssetbundleType type, const std::string& fileName)
{
  return Join(type == AssetbundleType::APScene ? "pAB" : "faAB", fileName, "");
}

std::string PathDefine::GetPlayerSavePath(const std::string& name)
{
  return Join("PlayerSave", name, ".player");
}

std::string PathDefine::GetNewConfigSavePath(const std::string& name)
{
  return Join("NetConfig", name, ".ncfg");
}

std::string PathDefine::GetNetPicConfigSavePath(const std::string& name)
{
  return Join("picNetConfig", name, ".ncfg");
}

std::string PathDefine::GetConfigMD5DataPath()
{
  return "picNetConfig/cfgmd5_json.cfg";
}

std::string PathDefine::GetStatisticsSavaDataPath()
{
  return "Statistics/sta_json.tp";
}

std::string PathDefine::GetStatisticsDataPath()
{
  return "PlayerSave/pst.sd";
}

std::string PathDefine::GetLiquidityStatisticsDataPath()
{
  return "PlayerSave/lst.sd";
}

std::string PathDefine::GetPetPath(const std::string& name)
{
  return Join("Pets", name, ".data");
}

std::string PathDefine::GetInnerVideoPath(const std::string& videoName)
{
  return Join("InnerVideoFile", videoName, ".mp4");
}

std::string PathDefine::GetVideoCachePath(const std::string& nameWithExtension)
{
  return Join("_VideoCache", nameWithExtension, "");
}

std::string PathDefine::GetNetVideoFrameEndingPath(const std::string& nameWithExtension, bool isWallpaper)
{
  return Join(isWallpaper ? "_NetWVFE" : "_NetNVFE", nameWithExtension, "");
}

std::string PathDefine::GetVideoRecordFrameCachePath(const std::string& nameWithExtension)
{
  return Join("_VFCache", nameWithExtension, "");
}

std::string PathDefine::GetTempCacheFilePath(const std::string& name)
{
  return Join("_TempCacheData", name, "");
}

std::string PathDefine::GetDebugSaveFilePath(const std::string& nameWithExtension)
{
  return Join("DebugSaveFile", nameWithExtension, "");
}

}  // namespace vessa
