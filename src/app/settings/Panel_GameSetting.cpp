#include "app/settings/Panel_GameSetting.h"

#include <algorithm>
#include <optional>

#include "analytics/DialogEvents.h"
#include "app/GameHelper.h"
#include "app/NotificationSysSettingStatusManager.h"
#include "app/Panel_NotificationSettingTip.h"
#include "app/UILogicController.h"
#include "app/account/Panel_AccountLoginChoice.h"
#include "app/account/Panel_AccountLogoutTip.h"
#include "config/ServerConfigHelper.h"
#include "config/Texts.h"
#include "config/UIConfigHelper.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/Settings.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "framework/events/UIBridge.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"
#include "ui/GameSoundHelp.h"
#include "ui/MessageBox.h"
#include "ui/UIManager.h"
#include "ui/UISkinManager.h"

namespace vessa {

using StatisticsHelper::Send_SettingEvent;
using Action = StatisticsHelper::Action_Setting;
using Object = StatisticsHelper::Object_Setting;
using SettingType = SettingValueChangedArgs::SettingType;

static constexpr char clearCacheWindow[] = "Panel_ClearCache_Loading";
static constexpr char dataRecoveryWindow[] = "Panel_DataRecovery";

static bool ShowsColored()
{
  return !UIConfigHelper::GetHideColoredSwitch();
}

static void SetShowsColored(bool shows)
{
  UIConfigHelper::SetHideColoredSwitch(!shows);
}

static void SetBgm(bool isOn)
{
  GameSoundHelp::Instance()->SwitchBgm(isOn);
}

static void SetDark(bool isOn)
{
  UIConfigHelper::SetDarkSwitch(isOn);
  UISkinManager::Instance()->TryChangeSkin(DataHelper::IsDarkMode());
}

struct Panel_GameSetting::SwitchRow {
  Ref<PaintSettingItem> Panel_GameSetting::*item;
  bool (*get)();
  void (*set)(bool isOn);
  SettingType type;
  Object object;
};

const Panel_GameSetting::SwitchRow Panel_GameSetting::switchRows[] = {
    {&Panel_GameSetting::m_item_RemoveWatermark, &UIConfigHelper::GetVipRemoveWatermarkSwitch,
     &UIConfigHelper::SetVipRemoveWatermarkSwitch, SettingType::removeWatermark, Object::remove_waterMark},
    {&Panel_GameSetting::m_item_AutoSwitch, &UIConfigHelper::GetAutoSwitchStatus,
     &UIConfigHelper::SetAutoSwitchStatus, SettingType::switchColor, Object::auto_switch},
    {&Panel_GameSetting::m_item_HideColored, &ShowsColored, &SetShowsColored, SettingType::hideColored,
     Object::show_colored},
    {&Panel_GameSetting::m_item_Shake, &UIConfigHelper::GetShakeSwitch, &UIConfigHelper::SetShakeSwitch,
     SettingType::shake, Object::vibration},
    {&Panel_GameSetting::m_item_FillAnimation, &UIConfigHelper::GetFillAnimationSwitch,
     &UIConfigHelper::SetFillAnimationSwitch, SettingType::fillAnimation, Object::fill_animation},
    {&Panel_GameSetting::m_item_Sound, &UIConfigHelper::GetSoundSwitch, &UIConfigHelper::SetSoundSwitch,
     SettingType::soundSwitch, Object::sound},
    {&Panel_GameSetting::m_item_Bgm, &UIConfigHelper::GetBgmSwitch, &SetBgm, SettingType::musicSwitch,
     Object::music},
    {&Panel_GameSetting::m_item_Dark, &DataHelper::IsDarkMode, &SetDark, SettingType::darkMode,
     Object::dark_mode},
};

static bool HasPage(const char* setting)
{
  return !Settings::Get(setting).empty();
}

static bool HasWindow(const char* name)
{
  return std::ranges::count(UIManager::GetRegisteredWindows(), name) > 0;
}

static void AskToClearCache()
{
  using DataHelper::GetLocalizationText;
  MessageBox::Show(
      UIManager::Instance(),
      {.title = GetLocalizationText("Clear Cache"),
       .content = GetLocalizationText("Clearing cache will clear temporary data generated when coloring."),
       .onOkClick = [] { UIManager::Instance()->ShowWindow(clearCacheWindow); },
       .autoCloseWhenClickBg = true,
       .btnOkStrKey = "OK",
       .btnNoStrKey = "Cancel"});
}

struct Panel_GameSetting::ButtonRow {
  Ref<SceneObject> Panel_GameSetting::*button;
  std::optional<Action> event;
  void (*open)();
  bool (*isThere)();  // whether it leads anywhere
};

const Panel_GameSetting::ButtonRow Panel_GameSetting::buttonRows[] = {
    {&Panel_GameSetting::m_btn_BlockedPicture,
     {},
     [] { ScreenOpeners::ShowBlockedPictures(); },
     [] { return ScreenOpeners::ShowBlockedPictures.IsFilled(); }},
    {&Panel_GameSetting::m_btn_ContactUs, Action::click_contact_us, [] { ScreenOpeners::ShowFeedback(); },
     [] { return ScreenOpeners::ShowFeedback.IsFilled(); }},
    {&Panel_GameSetting::m_btn_ClearCache, Action::click_clear, &AskToClearCache,
     [] { return HasWindow(clearCacheWindow); }},
    {&Panel_GameSetting::m_btn_DataRecovery,
     {},
     [] { UIManager::Instance()->ShowWindow(dataRecoveryWindow); },
     [] { return HasWindow(dataRecoveryWindow); }},
    {&Panel_GameSetting::m_btn_AccountLogout,
     {},
     [] { UIManager::Instance()->ShowWindow<Panel_AccountLogoutTip>(); },
     [] { return GameUtil::IsIOS() && DataHelper::IsPlayerLogined(); }},
    {&Panel_GameSetting::m_btn_PrivacyPolicy, Action::click_privacy, &GameHelper::OpenUrl_PrivacyPolicy,
     [] { return HasPage("privacy-page"); }},
    {&Panel_GameSetting::m_btn_TermsService, Action::click_terms, &GameHelper::OpenUrl_TermsService,
     [] { return HasPage("terms-page"); }},
    {&Panel_GameSetting::m_btn_UmpConsent, Action::click_ump,
     [] { UILogicController::Instance()->OpenUmpConsentView(); },
     [] { return ServerConfigHelper::GetSettingUmpStatus() && SDKManager::Instance()->IsGDPRUser(); }},
};

void Panel_GameSetting::ShowView(GameSettingViewType viewType)
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("viewType", viewType);
  UIManager::Instance()->ShowWindow<Panel_GameSetting>(context);
}

void Panel_GameSetting::OnInitProperty(UIWindowProperty& property)
{
  SettingsPage::OnInitProperty(property);
  property.windowType = UIWindowType::Normal;
}

void Panel_GameSetting::OnInitEnd()
{
  m_account->btnHandle = [] {
    Send_SettingEvent(Action::click_sync);
    UIManager::Instance()->ShowWindow<Panel_AccountLoginChoice>();
  };
  m_version->SetText(SDKManager::Instance()->GetAppVersion());
  m_item_Notification->btnHandler = [this](bool) { OnNotificationClick(); };
  for (const SwitchRow& row : switchRows) {
    (this->*row.item)->btnHandler = [&row](bool status) {
      row.set(status);
      UIBridge::onSettingValueChanged.Raise({row.type, status});
      Send_SettingEvent(status ? Action::turn_on : Action::turn_off, row.object);
    };
  }
  m_item_Dark->clickCheck = [] {
    return !SDKManager::Instance()->CanUseSystemDarkMode() && DataHelper::CheckAndSetClickGolalCD(0.2f);
  };
  m_item_HighLight->Init();
  m_item_HighLight->btnHandler = [] { Send_SettingEvent(Action::click_highlight); };
  m_btn_Dark->Init();

  const bool hasSystemDarkMode = SDKManager::Instance()->CanUseSystemDarkMode();
  m_item_Dark->GetObject().SetActive(!hasSystemDarkMode);
  m_btn_Dark->GetObject().SetActive(hasSystemDarkMode);
  m_item_Shake->GetObject().SetActive(SDKManager::Instance()->HasVibrator());

  Subscribe(GameResponse::Data::onNotificationSysSettingStatusChanged,
            &Panel_GameSetting::OnNotificationStatusChanged);
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadGroupConfig, &Panel_GameSetting::OnGroupConfigLoaded);
  Subscribe(GameResponse::Data::onPlayerLogin, &Panel_GameSetting::OnPlayerLogin);
  Subscribe(UIBridge::onAccountExit, &Panel_GameSetting::OnAccountExit);
}

void Panel_GameSetting::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const viewType = showData ? showData->Get<GameSettingViewType>("viewType") : nullptr;
  m_viewType = viewType ? *viewType : GameSettingViewType::normal;
  for (const SwitchRow& row : switchRows)
    (this->*row.item)->SetStatus(row.get(), false);
  ShowOrHideRows();
  m_item_HighLight->Show();
  if (m_btn_Dark->isShown())
    m_btn_Dark->Show();
  m_scrollView->StopMovement();
  m_scrollView->SetNormalizedPosition({0, 1});
  Send_SettingEvent(Action::show);
}

void Panel_GameSetting::ShowOrHideRows()
{
  m_item_Notification->SetStatus(false, false);
  m_item_Notification->GetObject().SetActive(
      NotificationSysSettingStatusManager::Instance()->CanShowNotificationUI());
  m_item_RemoveWatermark->GetObject().SetActive(ScreenOpeners::SavePicture.IsFilled() ||
                                                ScreenOpeners::SharePicture.IsFilled());
  bool hasAbout = false;
  for (const ButtonRow& row : buttonRows) {
    const SceneObject& button = *(this->*row.button);
    (this->*row.button)->SetActive(row.isThere());
    hasAbout |= button.IsActive() && button.GetParent() == m_about.Get();
  }
  m_about->SetActive(hasAbout);
  m_aboutTitle->SetActive(hasAbout);
}

// What has changed can decide which lines are there.
void Panel_GameSetting::RefreshRows()
{
  if (IsShown() && !IsLock())
    ShowOrHideRows();
}

void Panel_GameSetting::OnAfterShow(UIWindowContextData*)
{
  if (m_viewType == GameSettingViewType::hideColoredGuide)
    BlinkHideColored();
}

// The line is a way to the phone's own settings: it never shows as on.
void Panel_GameSetting::OnNotificationClick()
{
  Send_SettingEvent(Action::click_notification);
  Panel_NotificationSettingTip::ShowView(Panel_NotificationSettingTip::Source::settings,
                                         [self = Ref<Panel_GameSetting>(this)] {
                                           if (self)
                                             self->m_item_Notification->SetStatus(false, true);
                                         });
}

void Panel_GameSetting::OnClickButton(SceneObject& button)
{
  SettingsPage::OnClickButton(button);
  for (const ButtonRow& row : buttonRows) {
    if (&button != (this->*row.button).Get())
      continue;
    if (row.event)
      Send_SettingEvent(*row.event);
    row.open();
  }
}

void Panel_GameSetting::OnBeforeHide(UIWindowContextData*)
{
  Send_SettingEvent(Action::click_close);
  GamePrefs::Save();
}

void Panel_GameSetting::BlinkHideColored()
{
  static constexpr Color32 ani_color_dark{20, 20, 20}, ani_color_normal{200, 200, 200};
  m_blink.Complete();
  Graphic& background = *m_item_HideColored->GetObject().Find("bg")->Get<Graphic>();
  const bool isDark = UISkinManager::Instance()->GetCurrentSkinType() == UISkinType::DarkMode;
  m_blink = Tween()
                .Join(ColorTo(background, Color(isDark ? ani_color_dark : ani_color_normal), 0.4f))
                .SetLoops(3, true)
                .OnComplete([&background] { background.SetStyleColor("surface"); });
}

void Panel_GameSetting::ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete)
{
  if (std::exchange(CloseImmediately, false))
    return onComplete();
  SettingsPage::ExitAnimation(hideData, std::move(onComplete));
}

}  // namespace vessa
