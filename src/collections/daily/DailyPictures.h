#pragma once

#include "collections/daily/DailyRewardInfoComp.h"
#include "gallery/lists/TotalListItems.h"
#include "ui/effects/DailyEffectTool.h"

namespace vessa {

// The newest daily picture, on a large card.
class DailyBigPicItem : public NormalTotalListItem {
public:
  void OnInit() override;
  void SetTotalItem(const PictureRowPtr& infos) override;
  void OnRecycle() override;

private:
  Ref<Text> m_dateText;
  Ref<DailyRewardInfoComp> m_rewardInfoComp;

  REFLECT_FIELDS_FROM(DailyBigPicItem, NormalTotalListItem, m_dateText, m_rewardInfoComp)
};

// The picture of an earlier day. Shows its date until it is finished.
class DailySmallPicItem : public NormalListPictureItem {
public:
  void PlayEffectTool() { m_effectTools->Play(); }  // highlights the picture

protected:
  void CheckPaintInfo() override;

private:
  Ref<SceneObject> m_picDateComp;
  Ref<Text> m_dateText;
  Ref<SceneObject> m_finishTap;
  Ref<DailyEffectTool> m_effectTools;

  REFLECT_FIELDS_FROM(DailySmallPicItem, NormalListPictureItem, m_picDateComp, m_dateText, m_finishTap,
                      m_effectTools)
};

}  // namespace vessa
