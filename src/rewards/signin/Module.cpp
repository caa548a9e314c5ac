#include "analytics/ReportedState.h"
#include "engine/scene/Templates.h"
#include "framework/Ask.h"
#include "rewards/signin/ChristmasSignWindow.h"
#include "rewards/signin/Panel_ActivityReward_New.h"
#include "rewards/signin/SignConfigDataProxy.h"
#include "rewards/signin/SignEntrance.h"
#include "rewards/signin/SignIn.h"
#include "rewards/signin/SignNormalRewardItem.h"
#include "rewards/signin/SignSelectPictureRewardWindow.h"
#include "rewards/signin/SignSpecialRewardItem.h"
#include "rewards/signin/SignWindow.h"
#include "rewards/signin/ValentineSignBtnComp.h"
#include "rewards/signin/ValentineSignWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static std::optional<ReportedState::SignDay> GetSignDay()
{
  const RoundData* const round = DataHelper::GetCurrentSignRoundData();
  if (!round)
    return {};
  const SignDayConfig* const day = round->roundConfig.GetSignDayConfig(round->todaySignDayOrder);
  return ReportedState::SignDay{round->todaySignDayOrder, day ? std::optional(day->id) : std::nullopt};
}

void RegisterCheckIn()
{
  DataSets<LocalData>::Fill<ChristmasSignDataproxy>(LocalData::ChristmasSign);
  DataSets<LocalData>::Fill<SignConfigDataProxy>(LocalData::SignConfig);
  DataSets<LocalData>::Fill<ValentineSignDataProxy>(LocalData::ValentineSign);
  Templates::Register<ChristmasSignRewardItem>();
  Templates::Register<SignNormalRewardItem>();
  Templates::Register<SignSelectPictureItem>();
  Templates::Register<SignSpecialRewardItem>();
  Templates::Register<ValentineSignBtnComp>();
  Templates::Register<ValentineSignDayTag>();
  Templates::Register<ValentineSignItem>();
  UIManager::RegisterWindow<ChristmasSignWindow>();
  UIManager::RegisterWindow<Panel_ActivityReward_New>();
  UIManager::RegisterWindow<SignSelectPictureRewardWindow>();
  UIManager::RegisterWindow<SignWindow>();
  UIManager::RegisterWindow<ValentineSignWindow>();
  ReportedState::GetSignDay.Fill(&GetSignDay);
  ReportedState::GetValentineProgress.Fill([] { return Ask(&ValentineSignDataProxy::GetProgress); });
  SignEntrance::Begin();
}

}  // namespace vessa
