#pragma once

#include "app/account/AccountInfoComponent.h"
#include "app/settings/DarkSettingBtnComp.h"
#include "app/settings/HighLightSetItem.h"
#include "app/settings/PaintSettingItem.h"
#include "app/settings/SettingsPage.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Text.h"

namespace vessa {

struct SettingSwitch;

// The settings of the game. Each change takes effect at once; all are written to disk when the window closes.
class Panel_GameSetting : public SettingsPage {
public:
  enum class GameSettingViewType : std::int32_t {
    normal,
    hideColoredGuide  // the row "Show finished pictures" blinks
  };
  static void ShowView(GameSettingViewType viewType = GameSettingViewType::normal);

  bool CloseImmediately = false;  // skips the animation the next time the window is hidden

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  struct ButtonRow;
  static const ButtonRow buttonRows[];

  void MakeSwitches();
  void OnNotificationClick();
  void ShowOrHideRows();
  void RefreshRows();
  void BlinkHideColored();

  Ref<AccountInfoComponent> m_account;
  Ref<ScrollArea> m_scrollView;
  Ref<Text> m_version;
  Ref<PaintSettingItem> m_item_Notification;
  Ref<HighLightSetItem> m_item_HighLight;
  Ref<DarkSettingBtnComp> m_btn_Dark;
  Ref<SceneObject> m_btn_ContactUs, m_btn_BlockedPicture, m_btn_ClearCache, m_btn_PrivacyPolicy,
      m_btn_TermsService, m_btn_UmpConsent, m_btn_DataRecovery, m_btn_AccountLogout;
  Ref<SceneObject> m_about, m_aboutTitle;
  struct Switch {
    const SettingSwitch* entry;
    PaintSettingItem* item;
  };
  std::vector<Switch> m_switches;
  GameSettingViewType m_viewType{};
  Sequence m_blink;

  REFLECT_FIELDS_FROM(Panel_GameSetting, SettingsPage, m_account, m_scrollView, m_version,
                      m_item_Notification, m_item_HighLight, m_btn_Dark, m_btn_ContactUs,
                      m_btn_BlockedPicture, m_btn_ClearCache, m_btn_PrivacyPolicy, m_btn_TermsService,
                      m_btn_UmpConsent, m_btn_DataRecovery, m_btn_AccountLogout, m_about, m_aboutTitle)
};

}  // namespace vessa
