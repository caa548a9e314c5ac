#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"
#include "framework/Engine.h"

namespace vessa {

class BaseWindow;

enum class InnerLinkSourceType : std::int32_t { banner, deeplink, notification, bulletin, news };

// Destinations of links.
enum class BannerInnerGotoType : std::int32_t {
  invaild = 0,
  page_feature = 2,
  page_story = 3,
  page_questionnaire = 4,
  page_tagid = 5,
  login_Facebook = 7,
  picture = 8,
  page_flip = 9,
  page_egg2024 = 10,
  page_Set = 11
};

// A parsed link: the destination and its parameter, such as the id of a collection.
struct InnerTypeBanner_ActionData {
  BannerInnerGotoType bannerGotoType = BannerInnerGotoType::invaild;
  std::string extraParam1;
};

// Links to places in the game, such as "page:feature:12".
namespace InnerLinkHelper {

// The player's progress at the destination of a link.
struct PlaceState {
  // number of finished pictures and of all pictures; both are 0 if there is nothing to paint
  int finished = 0, pictures = 0;
  bool isBegun = false;
  DateTime since;  // day on which the place appeared in the game; the smallest date if unknown

  bool IsFinished() const { return pictures > 0 && finished >= pictures; }
};

// Describes a destination. The folder that contains the destination registers it with Fill().
struct Target {
  // whether the destination can be opened now; if empty, always
  std::function<bool(const std::string& parameter)> canOpen;
  // Opens the destination as one of the main window's pop-ups. The next pop-up waits until the returned
  // window closes. If null is returned, it doesn't wait.
  std::function<BaseWindow*(const std::string& parameter, InnerLinkSourceType source)> open;
  // Whether banners and bulletins with a link to this destination may be shown; if empty, whenever it can be
  // opened. Other links, such as those in notifications, ignore this function.
  std::function<bool()> isOffered = nullptr;
  std::function<PlaceState(const std::string& parameter)> getState = nullptr;
};
void Fill(BannerInnerGotoType type, Target target);

InnerTypeBanner_ActionData ParseActionStringToInnerBannerActionData(std::string_view actionStr);
bool CanOpen(const std::string& link);
bool CanOffer(const std::string& link);
PlaceState GetState(const std::string& link);
// Returns the text key for a button that opens the link. "key" is used if the player hasn't started there
// yet.
std::string GetButtonKey(const std::string& link, const std::string& key);
// Opens the link as soon as the main window is free. Does nothing if the link can't be opened.
void Open(const std::string& link, InnerLinkSourceType source);
void JumpToBonus();

}  // namespace InnerLinkHelper

}  // namespace vessa
