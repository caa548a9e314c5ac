#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Reflect.h"
#include "framework/AppConst.h"
#include "framework/Engine.h"

namespace vessa {

struct TempData_BasePicture;
struct TempData_DailyPicture;
struct TempData_GalleryPicture;

// catalogue to which a picture belongs
enum class PicDataType : std::int32_t { Gallery, Daily, Bonus, Feature, SelectSet };
enum class PictureSelfType : std::int32_t { Pure, TextureMap, Jigsaw, Animate, Blend, WallPaper = 6 };
REFLECT_ENUM(PictureSelfType, Pure, TextureMap, Jigsaw, Animate, Blend, WallPaper)
enum class PicUnlockType : std::int32_t { None, Video, Unknown };
enum class PictureExtraType : std::int32_t { none, Featured };
enum class PictureGroupType : std::int32_t { Unknown, Jigsaw };
// Size and kind of a picture's texture. Together with the picture's name and aspect it is the key of the
// texture cache.
enum class PicTextureType : std::int32_t {
  NoPaint_Low,
  Paint_Low,
  NoPaint_Middle,
  NoPaint_High,
  Paint_High,
  NetImageIcon
};
enum class PicAspectType : std::int32_t { Normal, Wallpaper };
constexpr PicAspectType ToAspect(bool isWallpaper)
{
  return isWallpaper ? PicAspectType::Wallpaper : PicAspectType::Normal;
}
enum class PicSourceType : std::int32_t { Default, Album };

// URL of a file on the server, and the MD5 hash of its newest version
struct AssetInfo {
  std::string md5;
  std::string url;

  bool IsMD5Valid() const { return !md5.empty(); }
  bool IsUrlValid() const { return !url.empty(); }
  bool operator==(const AssetInfo&) const = default;
};

// A category of the gallery.
struct PictureClass {
  int id = 0;
  std::string name;

  bool IsAllClass() const { return id == AppConst::kPicClassId_All; }
  bool IsJigsawClass() const { return id == AppConst::kPicClassId_Jigsaw; }
  bool IsRecommendClass() const { return id == AppConst::kPicClassId_Recommend; }
  bool IsWallPaperClass() const { return id == AppConst::kPicClassId_WallPaper; }
  bool IsSelcetSetClass() const { return id == AppConst::kPicClassId_SelectSet; }
  bool IsFeatureClass() const { return id == AppConst::kPicClassId_Feature; }
  bool IsFacebookClass() const { return id == AppConst::kPicClassId_Facebook; }
  bool IsForyouClass() const { return id == AppConst::kPicClassId_ForYou; }
  bool operator==(const PictureClass&) const = default;
};
REFLECT(PictureClass, id, name)

// An entry of a picture catalogue. The player's progress is stored separately in PlayerSaveData, under the
// same name.
class IPicData {
public:
  virtual ~IPicData() = default;
  virtual std::string GetPicNameID() const = 0;
  virtual bool GetIsLocal() const = 0;  // whether the picture ships with the game
  virtual PicDataType GetPicDataType() const = 0;
  virtual PictureSelfType GetPicSelfType() const = 0;
  virtual std::string GetClassName() const = 0;
  virtual std::string GetTags() const = 0;
  virtual bool GetIsAPPic() const = 0;  // whether the picture is animated
  virtual bool IsSpecialPic() const = 0;
  virtual bool IsBlendPic() const = 0;
  virtual bool IsWallPaperPic() const = 0;
  virtual int GetAPPicVideoEndingFrameCount() const = 0;  // -1: not defined
  virtual bool GetHasAPFA() const = 0;
  virtual int GetColorReplacementType() const = 0;
  virtual bool IsJigsawPic() const = 0;
  virtual std::string GetJigsawId() const = 0;
  virtual int GetJigsawIndex() const = 0;
  virtual PicUnlockType GetPicUnlockType() const = 0;
  virtual DateTime GetUnlockDate() const = 0;
  // URLs of the picture's files. The game doesn't use these functions: NetUrlDefine takes the URLs from
  // NetAssetDataProxy.
  virtual std::string GetNpicImgUrl() const = 0;
  virtual std::string GetThumbnailImgUrl() const = 0;
  virtual std::string GetFaLineAbUrl() const = 0;
  virtual std::string GetFaColorAbUrl() const = 0;
  virtual std::string GetAppicAbUrl() const = 0;
  virtual int GetPicOrder() const = 0;
  virtual std::string GetBgGrayStr() const = 0;
  virtual PictureExtraType GetPictureExtraType() const = 0;
  virtual std::string GetFeatureId() const = 0;
  virtual std::string GetFeatureBadgePic() const = 0;
};
using PicDataPtr = std::shared_ptr<IPicData>;

// Base class of all catalogue entries, with their common fields.
class BasePicture : public IPicData {
public:
  explicit BasePicture(PicDataType type) : picDataType(type) {}

  std::string picName;
  std::string picClassName;
  PicDataType picDataType;
  PictureSelfType picSelfType = PictureSelfType::Pure;
  DateTime unlockDate;
  std::string npicImgUrl;
  std::string thumbnailImgUrl;
  std::string featureId;
  std::string featureBadgePic;
  std::string picTags;

  std::string GetPicNameID() const override { return picName; }
  bool GetIsLocal() const override { return false; }
  PicDataType GetPicDataType() const override { return picDataType; }
  PictureSelfType GetPicSelfType() const override { return picSelfType; }
  std::string GetClassName() const override { return picClassName; }
  std::string GetTags() const override { return picTags; }
  bool GetIsAPPic() const override { return picSelfType == PictureSelfType::Animate; }
  bool IsSpecialPic() const override { return picSelfType == PictureSelfType::TextureMap; }
  bool IsBlendPic() const override { return picSelfType == PictureSelfType::Blend; }
  bool IsWallPaperPic() const override { return picSelfType == PictureSelfType::WallPaper; }
  int GetAPPicVideoEndingFrameCount() const override { return -1; }
  bool GetHasAPFA() const override { return GetIsAPPic(); }
  int GetColorReplacementType() const override { return -1; }
  bool IsJigsawPic() const override { return picSelfType == PictureSelfType::Jigsaw; }
  std::string GetJigsawId() const override { return {}; }
  int GetJigsawIndex() const override { return -1; }
  PicUnlockType GetPicUnlockType() const override { return PicUnlockType::None; }
  DateTime GetUnlockDate() const override { return unlockDate; }
  std::string GetNpicImgUrl() const override { return npicImgUrl; }
  std::string GetThumbnailImgUrl() const override { return thumbnailImgUrl; }
  std::string GetFaLineAbUrl() const override { return {}; }
  std::string GetFaColorAbUrl() const override { return {}; }
  std::string GetAppicAbUrl() const override { return {}; }
  int GetPicOrder() const override { return 0; }
  std::string GetBgGrayStr() const override { return {}; }
  PictureExtraType GetPictureExtraType() const override { return PictureExtraType::none; }
  std::string GetFeatureId() const override { return featureId; }
  std::string GetFeatureBadgePic() const override { return featureBadgePic; }
};
REFLECT(BasePicture, picName, picClassName, picDataType, picSelfType, unlockDate, npicImgUrl, thumbnailImgUrl,
        featureId, featureBadgePic, picTags)

// A picture of the gallery
class NormalPicture : public BasePicture {
public:
  NormalPicture() : BasePicture(PicDataType::Gallery) {}
  explicit NormalPicture(const TempData_GalleryPicture& record) : NormalPicture() { Copy(record); }
  void Copy(const TempData_GalleryPicture& record);

  DateTime vipUnlockDate;
  DateTime expireDate;
  PicUnlockType unlockType = PicUnlockType::None;
  std::string unlockNumber;
  std::string jigsawId;
  int jigsawIndex = 0;  // index of the picture in its jigsaw group
  std::string faLineAbUrl, faColorAbUrl, appicAbUrl;
  std::string bgGray;
  int CornerMask = 0;
  PictureExtraType pictureExtraType = PictureExtraType::none;
  int order = 0;

  bool CanShowCornerMask() const { return CornerMask > 0; }
  bool GetIsLocal() const override;
  std::string GetJigsawId() const override { return jigsawId; }
  int GetJigsawIndex() const override { return jigsawIndex; }
  PicUnlockType GetPicUnlockType() const override { return unlockType; }
  std::string GetFaLineAbUrl() const override { return faLineAbUrl; }
  std::string GetFaColorAbUrl() const override { return faColorAbUrl; }
  std::string GetAppicAbUrl() const override { return appicAbUrl; }
  int GetPicOrder() const override { return order; }
  std::string GetBgGrayStr() const override { return bgGray; }
  PictureExtraType GetPictureExtraType() const override { return pictureExtraType; }

protected:
  explicit NormalPicture(PicDataType type) : BasePicture(type) {}
};
REFLECT_FROM(NormalPicture, BasePicture, vipUnlockDate, expireDate, unlockType, unlockNumber, jigsawId,
             jigsawIndex, faLineAbUrl, faColorAbUrl, appicAbUrl, bgGray, CornerMask, pictureExtraType, order)

// A picture of a themed collection. Each can have its own date from which it can be painted.
class FeaturePicture : public NormalPicture {
public:
  FeaturePicture() : NormalPicture(PicDataType::Feature) {}

  bool CanShow() const;
  bool IsLocked() const;
  bool IsTodayShow() const;
  bool IsUpdateToday() const;
};
REFLECT_FROM(FeaturePicture, NormalPicture)

// A picture of a curated set, which is a collection without a reward
class SelectSetPicture : public NormalPicture {
public:
  SelectSetPicture() : NormalPicture(PicDataType::SelectSet) {}
};
REFLECT_FROM(SelectSetPicture, NormalPicture)

// A picture that ships with the game
class BuiltinPicture : public NormalPicture {
public:
  bool GetIsLocal() const override { return true; }
};

// A picture of the daily calendar
class DailyPicture : public BasePicture {
public:
  DailyPicture() : BasePicture(PicDataType::Daily) {}
  void Copy(const TempData_DailyPicture& record);
  void Copy(const TempData_GalleryPicture& record);
};
REFLECT_FROM(DailyPicture, BasePicture)

// A picture that is given as a prize. The player may not have won it yet.
class FacebookPicture : public BasePicture {
public:
  FacebookPicture() : BasePicture(PicDataType::Bonus) {}
  void Copy(const TempData_BasePicture& record);
};

// Pictures that belong together, such as the parts of a jigsaw.
class IPictureGroup {
public:
  virtual ~IPictureGroup() = default;
  virtual PictureGroupType GetGroupType() const = 0;
  virtual std::string GetGroupId() const = 0;
  virtual void SetGroupId(std::string id) = 0;
  virtual const std::vector<PicDataPtr>& GetPicList() const = 0;
  virtual int Count() const = 0;
  virtual bool IsFinishAll() const = 0;  // whether all pictures are finished; true for an empty group
};

// Base class of picture groups, which holds the ID and the pictures.
class BasePictureGroup : public IPictureGroup {
public:
  std::string groupId;
  std::vector<PicDataPtr> picList;

  PictureGroupType GetGroupType() const override { return m_groupType; }
  std::string GetGroupId() const override { return groupId; }
  void SetGroupId(std::string id) override { groupId = std::move(id); }
  const std::vector<PicDataPtr>& GetPicList() const override { return picList; }
  int Count() const override { return int(picList.size()); }
  bool IsFinishAll() const override;
  int GetFinishCount() const;

protected:
  PictureGroupType m_groupType = PictureGroupType::Unknown;
};

// A large picture that is painted in several pieces. Each piece is a picture in picList.
class JigsawPictureGroup : public BasePictureGroup {
public:
  JigsawPictureGroup() { m_groupType = PictureGroupType::Jigsaw; }
};

}  // namespace vessa
