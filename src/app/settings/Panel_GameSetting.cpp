#include "app/settings/Panel_GameSetting.h"

#include <algorithm>
#include <optional>

#include "analytics/DialogEvents.h"
#include "app/GameHelper.h"
#include "app/UILogicController.h"
#include "app/account/Panel_AccountLoginChoice.h"
#include "app/account/Panel_AccountLogoutTip.h"
#include "app/notifications/NotificationSysSettingStatusManager.h"
#include "app/notifications/Panel_NotificationSettingTip.h"
#include "app/settings/SettingSwitches.h"
#include "config/Texts.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "engine/files/Settings.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Image.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Settings.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"
#include "ui/skins/UISkinManager.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::Send_SettingEvent;
using Action = StatisticsHelper::Action_Setting;

static constexpr char clearCacheWindow[] = "Panel_ClearCache_Loading";
static constexpr char dataRecoveryWindow[] = "Panel_DataRecovery";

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

// A button that opens another window or a web page.
struct Panel_GameSetting::ButtonRow {
  Ref<SceneObject> Panel_GameSetting::*button;
  std::optional<Action> event;
  void (*open)();
  bool (*isThere)();  // whether the button is visible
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
  MakeSwitches();
  m_item_HighLight->Init();
  m_item_HighLight->btnHandler = [] { Send_SettingEvent(Action::click_highlight); };
  m_btn_Dark->Init();

  m_btn_Dark->GetObject().SetActive(SDKManager::Instance()->CanUseSystemDarkMode());

  Subscribe(GameResponse::Data::onNotificationSysSettingStatusChanged, &Panel_GameSetting::RefreshRows);
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadGroupConfig, &Panel_GameSetting::RefreshRows);
  Subscribe(GameResponse::Data::onPlayerLogin, &Panel_GameSetting::RefreshRows);
  Subscribe(UIBridge::onAccountExit, &Panel_GameSetting::RefreshRows);
}

void Panel_GameSetting::MakeSwitches()
{
  for (const SettingSwitch& entry : SettingSwitches::GetAll()) {
    SceneObject& group = *m_scrollView->GetObject().Find(entry.group);
    SceneObject& line = *Templates::Make("ui/SettingSwitchRow", group);
    line.name = "item_" + entry.name;
    if (!entry.before.empty())
      line.SetSiblingIndex(group.Find(entry.before)->GetSiblingIndex());
    line.Find("icon")->Get<Image>()->SetSprite(entry.icon);
    line.Find("label")->Get<LocalizationAgent>()->SetText(entry.text);
    PaintSettingItem& item = *line.Get<PaintSettingItem>();
    item.btnHandler = [&entry](bool isOn) { entry.Switch(isOn); };
    if (entry.takesTouch)
      item.clickCheck = entry.takesTouch;
    m_switches.push_back({&entry, &item});
  }
}

void Panel_GameSetting::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const viewType = OpenedWith<GameSettingViewType>(showData, "viewType");
  m_viewType = viewType ? *viewType : GameSettingViewType::normal;
  for (const auto& [entry, item] : m_switches)
    item->SetStatus(entry->IsOn());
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
  m_item_Notification->SetStatus(false);
  m_item_Notification->GetObject().SetActive(
      NotificationSysSettingStatusManager::Instance()->CanShowNotificationUI());
  for (const auto& [entry, item] : m_switches)
    item->GetObject().SetActive(!entry->isThere || entry->isThere());
  bool hasAbout = false;
  for (const ButtonRow& row : buttonRows) {
    const SceneObject& button = *(this->*row.button);
    (this->*row.button)->SetActive(row.isThere());
    hasAbout |= button.IsActive() && button.GetParent() == m_about.Get();
  }
  m_about->SetActive(hasAbout);
  m_aboutTitle->SetActive(hasAbout);
}

// Shows or hides rows after a change such as a sign-in. Does nothing while the window is closed, opening or
// closing.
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

// The row for notifications only opens a window that asks for the permission, so its switch always returns to
// "off".
void Panel_GameSetting::OnNotificationClick()
{
  Send_SettingEvent(Action::click_notification);
  Panel_NotificationSettingTip::ShowView(Panel_NotificationSettingTip::Source::settings,
                                         [self = Ref<Panel_GameSetting>(this)] {
                                           if (self)
                                             self->m_item_Notification->SlideTo(false);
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
  Graphic& background = *m_scrollView->GetObject().Find("item_HideColored/bg")->Get<Graphic>();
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
