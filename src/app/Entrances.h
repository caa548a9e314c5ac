#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "framework/Engine.h"
#include "framework/events/Screens.h"

namespace vessa {

// An entrance, card or banner by which the player opens a feature from the main window. If the results of
// canShow or getBadge change, call Entrances::Refresh(). That happens automatically on a new day, after new
// server switches, and when the player signs in or out.
struct FeaturePlace {
  // A template in ui/ or in a package, with a FeatureButton on its top object. The object exists only while
  // canShow returns true. Each place needs its own template.
  std::string templateName;
  int order = 0;                  // the lowest comes first
  std::function<bool()> canShow;  // if empty, the place is always shown
  std::function<void()> open;     // called on a click, unless AcceptsPictureTouch() refuses it
  std::function<int()> getBadge;  // 0: no badge, -1: a dot, otherwise a number

  bool CanShow() const { return !canShow || canShow(); }
  int GetBadge() const { return getBadge ? getBadge() : 0; }
};

// A small button in the row beside a tab's title: a copy of ui/EntranceButton with an icon and a caption of
// at most nine letters. The one with the lowest order is next to the settings button, so permanent entrances
// should have a lower order than temporary ones.
struct Entrance : FeaturePlace {
  std::vector<GameMainPanelType> tabs;
  bool marksTab = false;  // whether the entrance's badge also shows a red dot on the buttons of its tabs
};
namespace Entrances {
void Add(Entrance entrance);
// Must be called after a change of an entrance, card or banner. The screen is updated shortly afterwards,
// usually before the next frame is drawn.
void Refresh();
// Scrolls to the entrance with this template on the visible tab, and returns it. Null if it isn't shown.
SceneObject* Find(const std::string& templateName);
bool MarksTab(GameMainPanelType tab);
const std::vector<Entrance>& GetAll();
}  // namespace Entrances

// Cards among the gallery's pictures. Like a picture, a card is 480 canvas units wide and high.
namespace ListCards {
void Add(FeaturePlace card);
const std::vector<FeaturePlace>& GetAll();
}  // namespace ListCards

// A banner above the gallery's pictures. It is 400 canvas units high and 945 wide, or as wide as the pictures
// below if there are at most two banners.
struct BannerPlace : FeaturePlace {
  bool alone = false;  // whether no other banner is shown at the same time
};
namespace TopBanners {
void Add(BannerPlace banner);
const std::vector<BannerPlace>& GetAll();
}  // namespace TopBanners

}  // namespace vessa
