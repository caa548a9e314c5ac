#include "app/Entrances.h"

#include <algorithm>

#include "app/EntranceRow.h"
#include "engine/base/PerRun.h"
#include "engine/base/PostToMain.h"
#include "framework/events/Screens.h"

namespace vessa {

// Inserts a place behind all places with the same or a lower order.
template <class Place>
static void AddInOrder(std::vector<Place>& places, Place place)
{
  const auto after = std::ranges::upper_bound(places, place.order, {}, &Place::order);
  places.insert(after, std::move(place));
}

static PerRun<std::vector<Entrance>> entrances;
static PerRun<std::vector<FeaturePlace>> cards;
static PerRun<std::vector<BannerPlace>> banners;

void Entrances::Add(Entrance entrance)
{
  AddInOrder(*entrances, std::move(entrance));
}

// Many features call this for the same change. The event is raised only once, after all of them have handled
// the change.
void Entrances::Refresh()
{
  struct News : Tracked {
    bool isWaiting = false;
  };
  static PerRun<News> news;
  if (std::exchange(news->isWaiting, true))
    return;
  PostToMain(&*news, [] {
    news->isWaiting = false;
    UIBridge::onFeaturePlacesChanged.Raise();
  });
}

SceneObject* Entrances::Find(const std::string& templateName)
{
  EntranceRow* const row = EntranceRow::GetShown();
  return row ? row->Find(templateName) : nullptr;
}

bool Entrances::MarksTab(GameMainPanelType tab)
{
  return std::ranges::any_of(*entrances, [tab](const Entrance& entrance) {
    return entrance.marksTab && std::ranges::count(entrance.tabs, tab) && entrance.CanShow() &&
           entrance.GetBadge() != 0;
  });
}

const std::vector<Entrance>& Entrances::GetAll()
{
  return *entrances;
}

void ListCards::Add(FeaturePlace card)
{
  AddInOrder(*cards, std::move(card));
}

const std::vector<FeaturePlace>& ListCards::GetAll()
{
  return *cards;
}

void TopBanners::Add(BannerPlace banner)
{
  AddInOrder(*banners, std::move(banner));
}

const std::vector<BannerPlace>& TopBanners::GetAll()
{
  return *banners;
}

}  // namespace vessa
