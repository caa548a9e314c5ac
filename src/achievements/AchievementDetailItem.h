#pragma once

#include "achievements/AchievementIconComp.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/lists/ScrollViewItem.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// A page for one tier of an achievement: its large badge and its reward.
class AchievementDetailItem : public PageViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int, const std::any&) override { OnRefresh(); }
  void OnRefresh() override;
  void OnRecycle() override { m_iconComp->Clear(); }

  SceneObject* GetRewardIcon(PropType type) const;

private:
  void OnClick();
  void Share();
  void ShowPictures() const;

  Ref<SceneObject> m_light, m_progress, m_propPanel, m_hintIcon, m_tokenIcon;
  Ref<AchievementIconComp> m_iconComp;
  Ref<Text> m_title, m_desTxt, m_time, m_progressTxt, m_iconNum;
  Ref<LocalizationAgent> m_btnTxt;
  Ref<SimpleProgressBar> m_bar;
  Ref<ScaleButton> m_btn;
  AchievementUIData m_uiData;

  REFLECT_FIELDS_FROM(AchievementDetailItem, PageViewItem, m_light, m_progress, m_propPanel, m_hintIcon,
                      m_tokenIcon, m_iconComp, m_title, m_desTxt, m_time, m_progressTxt, m_iconNum, m_btnTxt,
                      m_bar, m_btn)
};

}  // namespace vessa
