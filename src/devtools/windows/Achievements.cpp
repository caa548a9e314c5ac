#include "achievements/Panel_AchievementDetailView.h"
#include "achievements/Panel_AchievementTipView.h"
#include "devtools/WindowSamples.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void AddAchievementWindows()
{
  using enum AchievementRewardType;
  WindowSamples::Add({
      {.window = "Panel_AchievementDetailView",
       .open =
           [] {
             Panel_AchievementDetailView::ShowView({FinishPicture, -1, 1});
           }},
      {.window = "Panel_AchievementTipView",
       .open =
           [] {
             const AchievementInfo& info = *DataHelper::GetAchievementInfo(ActiveDay);
             AchievementUIData data =
                 AchievementUIDataHelper::GetAchievementUIData(info, info.rewardInfoList[1]);
             data.status = AchievementRewardStatus::NoGet;
             UIManager::Instance()->ShowWindow<Panel_AchievementTipView>(
                 std::make_shared<UIWindowContextData>("uiData", data));
           }},
  });
}

}  // namespace vessa
