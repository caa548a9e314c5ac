#include "collections/daily/DailyPictures.h"

namespace vessa {

// Returns the picture's date, such as "Dec.23". The text is the same in all languages.
static std::string GetDayText(const PicDataPtr& picture)
{
  return picture->GetUnlockDate().ToString("MMM.d");
}

void DailyBigPicItem::OnInit()
{
  NormalTotalListItem::OnInit();
  m_rewardInfoComp->Init();
}

void DailyBigPicItem::SetTotalItem(const PictureRowPtr& infos)
{
  NormalTotalListItem::SetTotalItem(infos);
  const PicDataPtr picture = infos ? infos->singleInfos.front().picData : nullptr;
  if (!picture)
    return m_rewardInfoComp->SetPicUnlockDate({});
  const float scale = ScrollViewItemSizeUtil::GetOneRawScale(infos->listAdapt);
  m_scaleRoot->SetScale({scale, scale, scale});
  SetSize(ScrollViewItemSizeUtil::GetDailyBigSize(infos->listAdapt));
  m_dateText->SetText(GetDayText(picture));
  m_rewardInfoComp->SetPicUnlockDate(picture->GetUnlockDate());
}

void DailyBigPicItem::OnRecycle()
{
  NormalTotalListItem::OnRecycle();
  m_rewardInfoComp->SetPicUnlockDate({});
}

void DailySmallPicItem::CheckPaintInfo()
{
  const bool isFinished = DataHelper::IsPictureHasFinished(GetPicName());
  m_finishTap->SetActive(isFinished);
  m_picDateComp->SetActive(!isFinished);
  if (GetPicData())
    m_dateText->SetText(GetDayText(GetPicData()));
}

}  // namespace vessa
