#pragma once

#include "collections/daily/DailyRewardInfoComp.h"
#include "gallery/lists/TotalListItems.h"
#include "ui/effects/DailyEffectTool.h"

namespace vessa {

// The newest picture, on a card of its own.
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

// An earlier one. Its day stands on it until it is painted.
class DailySmallPicItem : public NormalListPictureItem {
public:
  void PlayEffectTool() { m_effectTools->Play(); }  // here it is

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
