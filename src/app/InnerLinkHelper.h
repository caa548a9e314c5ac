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

// Where a link leads. The numbers are those of the server.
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

struct InnerTypeBanner_ActionData {
  BannerInnerGotoType bannerGotoType = BannerInnerGotoType::invaild;
  std::string extraParam1;
};

// Links to places in the game, such as "page:feature:12": from banners, bulletins, pushes and deep links.
namespace InnerLinkHelper {

// What the player finds there now.
struct PlaceState {
  int finished = 0, pictures = 0;  // without pictures there is nothing to finish
  bool isBegun = false;
  DateTime since;  // the day on which it came; the smallest one: nobody knows

  bool IsFinished() const { return pictures > 0 && finished >= pictures; }
};

// For the Module.cpp of the folder to which a place belongs.
struct Target {
  std::function<bool(const std::string& parameter)> canOpen;  // now; without it always
  // It has its turn among the pop-ups of the main window. That ends when the window closes; null: at once.
  std::function<BaseWindow*(const std::string& parameter, InnerLinkSourceType source)> open;
  // Whether players are invited there, by banners and bulletins. Other links open without that.
  std::function<bool()> isOffered = nullptr;  // without it always
  std::function<PlaceState(const std::string& parameter)> getState = nullptr;
};
void Fill(BannerInnerGotoType type, Target target);

InnerTypeBanner_ActionData ParseActionStringToInnerBannerActionData(std::string_view actionStr);
bool CanOpen(const std::string& link);
bool CanOffer(const std::string& link);
PlaceState GetState(const std::string& link);
// The words on a button that leads there: "key" invites to something that the player hasn't begun.
std::string GetButtonKey(const std::string& link, const std::string& key);
// It opens as soon as the main window is free; a link that can't open does nothing.
void Open(const std::string& link, InnerLinkSourceType source);
void JumpToBonus();

}  // namespace InnerLinkHelper

}  // namespace vessa
