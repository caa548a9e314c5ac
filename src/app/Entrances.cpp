#include "app/Entrances.h"

#include <algorithm>

#include "engine/Application.h"

namespace vessa {

// Those of the same order stay as they came.
template <class Place>
static void AddInOrder(std::vector<Place>& places, Place place)
{
  const auto after = std::ranges::upper_bound(places, place.order, {}, &Place::order);
  places.insert(after, std::move(place));
}

static PerRun<std::vector<Entrance>> entrances;
static PerRun<std::vector<FeaturePlace>> cards;
static PerRun<std::vector<TopBanner>> banners;

void Entrances::Add(Entrance entrance)
{
  AddInOrder(*entrances, std::move(entrance));
}

void Entrances::Refresh()
{
  UIBridge::onFeaturePlacesChanged.Raise();
}

SceneObject* Entrances::Find(const std::string&)
{
  return nullptr;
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

void TopBanners::Add(TopBanner banner)
{
  AddInOrder(*banners, std::move(banner));
}

const std::vector<TopBanner>& TopBanners::GetAll()
{
  return *banners;
}

}  // namespace vessa
