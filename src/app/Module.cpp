#include "app/ChangeIconCenter.h"
#include "app/CheckToShowPopWindowCtrl.h"
#include "app/DataSaver.h"
#include "app/EntranceRow.h"
#include "app/FeatureButton.h"
#include "app/GameHelper.h"
#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/MainListener.h"
#include "app/Panel_BackToGameLoading.h"
#include "app/Panel_Comment.h"
#include "app/Panel_EnterGame.h"
#include "app/Panel_HidePictureGuide.h"
#include "app/Panel_Loading.h"
#include "app/Panel_LoadingMask.h"
#include "app/Panel_PreLoading.h"
#include "app/Panel_PrivacyPolicyTipView.h"
#include "app/Panel_SamplingSurveyView.h"
#include "app/Panel_VersionUpdate.h"
#include "app/SmartPictureComp.h"
#include "app/UILogicController.h"
#include "app/notifications/NotificationCenter.h"
#include "app/notifications/NotificationSysSettingStatusManager.h"
#include "app/notifications/Panel_NotificationSettingTip.h"
#include "app/pay/Panel_RemoveWaterMarkTip.h"
#include "app/pay/Panel_UseVideoTokenTip.h"
#include "app/pay/Panel_UseVideoTokenTip_First.h"
#include "app/pay/Panel_UseVideoTokenTip_New.h"
#include "app/photos/PhotoItem.h"
#include "app/photos/PhotoPicker.h"
#include "app/storage/Panel_ClearCache_Loading.h"
#include "app/storage/Panel_DiskFullErrorTip.h"
#include "app/storage/Panel_LowMemoryClearCacheTip.h"
#include "app/storage/Panel_QuitUnsavedTip.h"
#include "engine/scene/Templates.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "framework/events/Screens.h"
#include "framework/time/TimeManager.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void RegisterApp()
{
  StartUp::Fill(StartUpStep::CheckActiveDay,
                [] { GameManager::CheckActiveDay(TimeManager::Instance()->GetTime()); });
  StartUp::Fill(StartUpStep::ClearTempCacheFile, &GameHelper::ClearTempCacheFile);
  StartUp::Fill<ChangeIconCenter>(StartUpStep::ChangeIconCenter);
  StartUp::Fill<DataSaver>(StartUpStep::DataSaver);
  StartUp::Fill<MainListener>(StartUpStep::MainListener);
  StartUp::Fill(StartUpStep::NotificationCenter, &NotificationCenter::Init);
  StartUp::Fill(StartUpStep::PushManager, [] { PushManager::Instance(); });
  StartUp::Fill<CheckToShowPopWindowCtrl>(StartUpStep::CheckToShowPopWindowCtrl);
  StartUp::Fill<NotificationSysSettingStatusManager>(StartUpStep::NotificationSysSettingStatusManager);
  StartUp::Fill<UILogicController>(StartUpStep::UILogicController);
  Templates::Register<DealThing>();
  Templates::Register<EntranceButton>();
  Templates::Register<EntranceRow>();
  Templates::Register<FeatureButton>();
  Templates::Register<Panel_EnterGame>();
  Templates::Register<GameMainWindowMenuItem>();
  Templates::Register<PhotoItem>();
  Templates::Register<PhotoMonth>();
  Templates::Register<ProgressBar_Loading>();
  Templates::Register<SmartPictureComp>();
  UIManager::RegisterWindow<GameMainWindow>();
  UIManager::RegisterWindow<Panel_BackToGameLoading>();
  UIManager::RegisterWindow<Panel_ClearCache_Loading>();
  UIManager::RegisterWindow<Panel_Comment>();
  UIManager::RegisterWindow<Panel_DiskFullErrorTip>();
  UIManager::RegisterWindow<Panel_QuitUnsavedTip>();
  UIManager::RegisterWindow<Panel_HidePictureGuide>();
  UIManager::RegisterWindow<Panel_Loading>();
  UIManager::RegisterWindow<Panel_LoadingMask>();
  UIManager::RegisterWindow<Panel_LowMemoryClearCacheTip>();
  UIManager::RegisterWindow<Panel_NotificationSettingTip>();
  UIManager::RegisterWindow<Panel_PreLoading>();
  UIManager::RegisterWindow<Panel_RemoveWaterMarkTip>();
  UIManager::RegisterWindow<Panel_UseVideoTokenTip>();
  UIManager::RegisterWindow<Panel_UseVideoTokenTip_First>();
  UIManager::RegisterWindow<Panel_UseVideoTokenTip_New>();
  UIManager::RegisterWindow<Panel_VersionUpdate>();
  UIManager::RegisterWindow<PhotoPicker>();
  UIManager::RegisterWindow<Panel_PrivacyPolicyTipView>();
  UIManager::RegisterWindow<Panel_SamplingSurveyView>();
  Templates::Register<SurveyTag>();
  ScreenOpeners::CheckActiveDay.Fill(&GameManager::CheckActiveDay);
  ScreenOpeners::PausePopUps.Fill([](bool pause) {
    if (CheckToShowPopWindowCtrl* const rules = CheckToShowPopWindowCtrl::Instance())
      rules->TryToPause(pause);
  });
  ScreenOpeners::GetSelectedTab.Fill([] {
    return GameMainWindow::instance ? GameMainWindow::instance->GetCurSelectingPanelType()
                                    : GameMainPanelType::Gallery;
  });
  ScreenOpeners::ApplyIconChange.Fill([] {
    const ChangeIconCenter* const icon = ChangeIconCenter::Instance();
    return icon && icon->ChangeIcon();
  });
}

}  // namespace vessa
