#pragma once

#include "framework/events/Hub.h"

namespace vessa {

struct ApplicationQuiteBtnClickArgs {};
// Raised when the player turns a switch of the settings window on or off.
struct SettingValueChangedArgs {
  enum class SettingType : std::int32_t {
    removeWatermark,
    hideColored,
    switchColor,
    shake,
    thumbnail,
    fillAnimation,
    soundSwitch,
    musicSwitch,
    darkMode,
    darkFollowSys
  };

  SettingType settingType{};
  bool switchStatus = false;
};
struct ClearCacheArgs {};
struct FinishedQuestionnaireArgs {};
// Raised after the player has asked to delete his account. success is false if the deletion has failed or
// isn't complete yet.
struct AccountLogoutFinishArgs {
  bool success = false;
};
struct AccountExitArgs {};

// Events about changed settings, signing out, clearing the cache and quitting the game
namespace UIBridge {

HUB_EVENT Event<SettingValueChangedArgs> onSettingValueChanged;
HUB_EVENT Event<> onPetSettingValueChanged;
HUB_EVENT Event<ClearCacheArgs> onClearCache;
HUB_EVENT Event<ApplicationQuiteBtnClickArgs> onApplicationQuitBtnClick;
HUB_EVENT Event<FinishedQuestionnaireArgs> onFinishedQuestionnaire;
HUB_EVENT Event<AccountLogoutFinishArgs> onAccountLogoutFinish;
HUB_EVENT Event<AccountExitArgs> onAccountExit;

}  // namespace UIBridge

}  // namespace vessa
