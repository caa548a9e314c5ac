#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/Ref.h"
#include "framework/Engine.h"
#include "framework/events/UIBridge.h"

namespace vessa {

// What a feature puts on the screens of the main window. All are asked when a tab shows, on a new day, after
// new switches and after Entrances::Refresh; nobody asks in between.
struct FeaturePlace {
  std::string templateName;  // in ui/, also of a package; made when it can show, destroyed when it can't
  int order = 0;             // the lowest stands first
  std::function<bool()> canShow;
  std::function<void()> open;     // after a touch, when such touches count
  std::function<int()> getBadge;  // 0: nothing, -1: a point, else a number up to 99
};

// The row of small buttons beside a tab's title.
struct Entrance : FeaturePlace {
  std::vector<GameMainPanelType> tabs;
  bool marksTab = false;  // its badge also puts the red point on its tabs
};
namespace Entrances {
void Add(Entrance entrance);
// Something about an entrance, card or banner has changed.
void Refresh();
// Where the one with this template stands on the tab that shows; null when it doesn't.
SceneObject* Find(const std::string& templateName);
const std::vector<Entrance>& GetAll();
}  // namespace Entrances

// Wide cards between the gallery's pictures.
namespace ListCards {
void Add(FeaturePlace card);
const std::vector<FeaturePlace>& GetAll();
}  // namespace ListCards

// The strip above the gallery's pictures.
struct TopBanner : FeaturePlace {
  bool alone = false;  // no other banner shows beside it
};
namespace TopBanners {
void Add(TopBanner banner);
const std::vector<TopBanner>& GetAll();
}  // namespace TopBanners

}  // namespace vessa
