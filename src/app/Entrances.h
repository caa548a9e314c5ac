#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "framework/Engine.h"
#include "framework/events/Screens.h"

namespace vessa {

// What a feature puts on the screens of the main window. All are asked when a tab shows, on a new day, after
// new switches and after Entrances::Refresh; nobody asks in between.
struct FeaturePlace {
  // In ui/, also of a package, and with a FeatureButton on its top object. It is made when it can show and
  // destroyed when it can't. No two places have the same.
  std::string templateName;
  int order = 0;                  // the lowest stands first
  std::function<bool()> canShow;  // without it always
  std::function<void()> open;     // after a touch, when such touches count
  std::function<int()> getBadge;  // 0: nothing, -1: a point, else a number

  bool CanShow() const { return !canShow || canShow(); }
  int GetBadge() const { return getBadge ? getBadge() : 0; }
};

// The row of small buttons beside a tab's title: copies of ui/EntranceButton with an icon and a caption of
// nine letters at most. The first stands beside the settings, so what lasts has a lower order than what comes
// and goes.
struct Entrance : FeaturePlace {
  std::vector<GameMainPanelType> tabs;
  bool marksTab = false;  // its badge also puts the red point on its tabs
};
namespace Entrances {
void Add(Entrance entrance);
// Something about an entrance, card or banner has changed. It shows before the next frame is drawn.
void Refresh();
// Where the one with this template stands on the tab that shows, in view; null when it doesn't.
SceneObject* Find(const std::string& templateName);
bool MarksTab(GameMainPanelType tab);
const std::vector<Entrance>& GetAll();
}  // namespace Entrances

// Cards between the gallery's pictures, as large as one: 480 units wide and high.
namespace ListCards {
void Add(FeaturePlace card);
const std::vector<FeaturePlace>& GetAll();
}  // namespace ListCards

// The strip above the gallery's pictures: 945 units wide and 400 high.
struct BannerPlace : FeaturePlace {
  bool alone = false;  // no other banner shows beside it
};
namespace TopBanners {
void Add(BannerPlace banner);
const std::vector<BannerPlace>& GetAll();
}  // namespace TopBanners

}  // namespace vessa
