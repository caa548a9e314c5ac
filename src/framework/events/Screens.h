#pragma once

#include "framework/events/Hub.h"

namespace vessa {

namespace StatisticsHelper {
enum class Sences_FeatureFunner : std::int32_t;
enum class Sences_SelectSetFunner : std::int32_t;
}  // namespace StatisticsHelper

// The tabs of the main window.
enum class GameMainPanelType : std::int32_t { Gallery, Daily, News, Mine };
enum class BottomMainMenuType : std::int32_t { Gallery, Daily, News, Mine };
enum class RedPointType : std::int32_t { feature, event_, selectSet };
struct ChangePanelStartArgs {
  GameMainPanelType lastMenuType{};
  GameMainPanelType curMenuType{};
  int lastShowingIndex = 0;
  int curShowingIndex = 0;
};
// Raised when the main window has finished sliding to another tab.
struct ChangePanelEndArgs {
  GameMainPanelType lastMenuType{};
  GameMainPanelType curMenuType{};
  int lastShowingIndex = 0;
  int curShowingIndex = 0;
};
// Raised when another tab of the main window was selected, by the player or by the game.
struct ClickBottomMenueArgs {
  int munueIndex = 0;
  BottomMainMenuType bottomMainMenue{};
};
// Raised to select a tab of the main window.
struct RequestPageChangeArgs {
  GameMainPanelType type{};
};
// Raised when the red dot that marks new collections, news or sets may have changed.
struct FeatureAndEventRedPointStatusChangedArgs {
  RedPointType type{};
  bool showRedPoint = false;
};
struct FeatureThemeDetailViewAfterShowArgs {};
// Raised when the player closes the window of a collection or story.
struct FeatureThemeDetailViewHandHideArgs {
  std::string featureId;
  StatisticsHelper::Sences_FeatureFunner openSource{};
};
struct PictureSetDetailViewAfterShowArgs {};
// Raised when the player closes the window of a picture set.
struct PictureSetDetailViewHandHideArgs {
  std::string id;
  StatisticsHelper::Sences_SelectSetFunner openSource{};
};
// Raised when the gallery moves to a class, but not when the player swipes to it.
struct ClickMenueArgs {
  int classId = 0;
};
struct ChangePaintedTagArgs {};
struct LongPressGuidePicChangedArgs {};
struct CalendarCallWindowRequestScrollUpArgs {};
// Raised when the player chooses a day in the calendar. The list of daily pictures then scrolls to that day.
struct RequestDailyScrollToDtArgs {
  explicit RequestDailyScrollToDtArgs(DateTime dt) : dt(dt) {}

  DateTime dt;
};
struct RequestScrollToEventViewArgs {};

// Events of the main window, its tabs and its lists
namespace UIBridge {

HUB_EVENT Event<ChangePanelStartArgs> onChangePanelStart;
HUB_EVENT Event<ChangePanelEndArgs> onChangePanelEnd;
HUB_EVENT Event<FeatureThemeDetailViewHandHideArgs> onFeatureThemeDetailViewHandHide;
HUB_EVENT Event<FeatureThemeDetailViewAfterShowArgs> onFeatureThemeDetailViewAfterShow;
HUB_EVENT Event<PictureSetDetailViewHandHideArgs> onPictureSetDetailViewHandHide;
HUB_EVENT Event<PictureSetDetailViewAfterShowArgs> onPictureSetDetailViewAfterShow;
HUB_EVENT Event<ClickBottomMenueArgs> onClickBottomMenue;
HUB_EVENT Event<ClickMenueArgs> onClickMenue;
HUB_EVENT Event<ChangePaintedTagArgs> onChangePaintedTag;
HUB_EVENT Event<LongPressGuidePicChangedArgs> onLongPressGuidePicChanged;
HUB_EVENT Event<CalendarCallWindowRequestScrollUpArgs> onCalendarCallWindowRequestScrollUp;
HUB_EVENT Event<RequestDailyScrollToDtArgs> onRequestDailyScrollToDt;
HUB_EVENT Event<FeatureAndEventRedPointStatusChangedArgs> onFeatureAndEventRedPointStatusChanged;
HUB_EVENT Event<RequestPageChangeArgs> onRequestPageChange;
HUB_EVENT Event<RequestScrollToEventViewArgs> onRequestScrollToEventView;
HUB_EVENT Event<> onTopWindowChanged;
// true: the gallery comes to the front; false: another screen covers or replaces it
HUB_EVENT Event<bool> onGalleryShown;
// true: the gallery's card for continuing the last unfinished picture appears; false: the card has
// disappeared
HUB_EVENT Event<bool> onQuickStartShown;
HUB_EVENT Event<> onFeaturePlacesChanged;  // Entrances, cards and banners of features must be updated.

}  // namespace UIBridge

}  // namespace vessa
