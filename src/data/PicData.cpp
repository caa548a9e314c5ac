#include "data/PicData.h"

#include <algorithm>

#include "data/ConfigParserUtil.h"
#include "data/DataHelper.h"
#include "net/ServerRecords.h"

namespace vessa {

static void CopyBase(const TempData_BasePicture& record, BasePicture& picture)
{
  picture.picName = record.picName;
  picture.picClassName = record.picClass;
  picture.picSelfType = PictureSelfType(record.picType);
  picture.picTags = record.picTags;
}

void NormalPicture::Copy(const TempData_GalleryPicture& record)
{
  CopyBase(record, *this);
  unlockDate = record.picUnlockDate;
  vipUnlockDate = record.picVipUnlockDate;
  expireDate = record.picExpireDate;
  unlockType = ConfigParserUtil::StringToPicUnlockType(record.picUnlockType);
  unlockNumber = record.picUnlockNumber;
  jigsawId = record.picJigsawId;
  order = record.picOrder;
  bgGray = record.grayScale;
  pictureExtraType = ConfigParserUtil::IntToPicExtraType(record.picExtraType);
  featureId = record.featureId;
  featureBadgePic = record.featureBadgePic;
  CornerMask = record.picCornerMask;
}

bool NormalPicture::GetIsLocal() const
{
  return DataHelper::IsBuiltinPicData(picName);
}

bool FeaturePicture::CanShow() const
{
  return DataHelper::GetDate() >= vipUnlockDate;
}

bool FeaturePicture::IsLocked() const
{
  return DataHelper::GetDate() < unlockDate;
}

bool FeaturePicture::IsTodayShow() const
{
  return DataHelper::GetDate().Date() == vipUnlockDate.Date();
}

bool FeaturePicture::IsUpdateToday() const
{
  return DataHelper::GetDate().Date() == unlockDate.Date();
}

void DailyPicture::Copy(const TempData_DailyPicture& record)
{
  CopyBase(record, *this);
  unlockDate = record.picUnlockDate;
}

void DailyPicture::Copy(const TempData_GalleryPicture& record)
{
  CopyBase(record, *this);
  unlockDate = record.picUnlockDate;
}

void FacebookPicture::Copy(const TempData_BasePicture& record)
{
  CopyBase(record, *this);
}

bool BasePictureGroup::IsFinishAll() const
{
  return std::ranges::all_of(picList, [](const PicDataPtr& picture) {
    return DataHelper::IsPictureHasFinished(picture->GetPicNameID());
  });
}

int BasePictureGroup::GetFinishCount() const
{
  return std::ranges::count_if(picList, [](const PicDataPtr& picture) {
    return DataHelper::IsPictureHasFinished(picture->GetPicNameID());
  });
}

}  // namespace vessa
