#include "account/CloudFields.h"
#include "activities/common/ActivityEntrance.h"
#include "activities/common/ActivityTime.h"
#include "activities/common/CommonActivityDataProxy.h"
#include "activities/common/CountDownComp.h"
#include "activities/common/Panel_ActivityInfo.h"
#include "activities/common/Panel_GetTokens.h"
#include "activities/common/RewardBubble.h"
#include "activities/common/TokenCounter.h"
#include "engine/scene/Templates.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void RegisterActivities()
{
  Templates::Register<ActivityEntrance>();
  Templates::Register<ActivityTime>();
  Templates::Register<CountDownComp>();
  Templates::Register<RewardBubble>();
  Templates::Register<TokenCounter>();
  Templates::Register<TokenTaskRow>();
  UIManager::RegisterWindow<Panel_ActivityInfo>();
  UIManager::RegisterWindow<Panel_GetTokens>();
  DataSets<LocalData>::Fill<CommonActivityDataProxy>(LocalData::CommonActivity);
  CloudFields::Add(
      {.name = "commonActivityData",
       .merge = [](const JsonValue& stored) { CommonActivityDataProxy::Get()->MergeData(stored); },
       .get = [] { return CommonActivityDataProxy::Get()->GetSaveData(); }});
}

}  // namespace vessa
