#include "framework/DataSets.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Workers.h"
#include "framework/Opener.h"
#include "framework/TypeName.h"

namespace vessa {

namespace {

// Positions of a data set in the orders of initialising, loading and saving, counted from 1. 0 leaves the
// data set out of that order. In a spread save, sets with the same position are saved in the same frame. Sets
// with a position above afterServer are saved after the server's data.
constexpr int afterServer = 100;
struct Positions {
  int init, load, save, spreadSave;
};

constexpr std::array<Positions, std::size_t(LocalData::Count)> PositionsOf(LocalData)
{
  return {{
      // columns, as in Positions: init, load, save, spreadSave
      {12, 1, 0, 0},                             // LocalData::Config
      {3, 3, 1, 1},                              // LocalData::Player
      {2, 4, 0, 0},                              // LocalData::Language
      {1, 2, 2, 2},                              // LocalData::MD5Config
      {0, 5, 0, 0},                              // LocalData::Assetbundle
      {5, 8, 3, 3},                              // LocalData::UserProp
      {6, 11, 4, 3},                             // LocalData::FacebookEvent
      {7, 12, afterServer + 3, 5},               // LocalData::StatisticsData
      {8, 13, afterServer + 2, 4},               // LocalData::Statistics
      {9, 14, afterServer + 4, 6},               // LocalData::LiquidityStatistics
      {10, 15, 9, 7},                            // LocalData::PlayerLogin
      {4, 6, afterServer + 1, afterServer + 1},  // LocalData::AdEarningStatistics
      {11, 16, 10, 8},                           // LocalData::AchievementReward
      {13, 17, 0, 0},                            // LocalData::InnerVideo
      {14, 18, 5, 2},                            // LocalData::Guide
      {16, 19, 11, 9},                           // LocalData::DailyReward
      {17, 20, 6, afterServer + 1},              // LocalData::Pet
      {19, 10, 7, afterServer + 4},              // LocalData::SignConfig
      {23, 23, 14, afterServer + 4},             // LocalData::ChristmasSign
      {18, 9, 8, afterServer + 4},               // LocalData::ValentineSign
      {20, 21, 0, 0},                            // LocalData::FAQ
      {22, 7, 12, afterServer + 3},              // LocalData::Season
      {21, 22, 13, afterServer + 2},             // LocalData::CommonActivity
      {15, 0, 0, 0},                             // LocalData::ShowProxy
  }};
}

constexpr std::array<Positions, std::size_t(ServerData::Count)> PositionsOf(ServerData)
{
  return {{
      // columns, as in Positions: init, load, save, spreadSave
      {3, 3, 3, 3},      // ServerData::Picture
      {2, 2, 2, 2},      // ServerData::Banner
      {0, 4, 4, 4},      // ServerData::Daily
      {1, 1, 1, 1},      // ServerData::Asset
      {4, 5, 5, 5},      // ServerData::Event
      {5, 6, 6, 6},      // ServerData::Feature
      {6, 7, 7, 7},      // ServerData::SelectSet
      {7, 8, 8, 8},      // ServerData::BackupPicture
      {8, 11, 9, 9},     // ServerData::SpecialConfig
      {10, 9, 11, 12},   // ServerData::Recommend
      {11, 13, 13, 10},  // ServerData::Bulletin
      {12, 14, 14, 14},  // ServerData::FlipCardActivity
      {13, 15, 15, 15},  // ServerData::EasterActivity
      {9, 12, 10, 11},   // ServerData::AdStrategy
      {14, 10, 12, 13},  // ServerData::GalleryRecomHot
  }};
}

// The registered data sets of one kind, indexed by their place.
template <class Place>
struct Table {
  struct Entry {
    typename DataSets<Place>::Factory make = nullptr;
    std::source_location by;
    std::unique_ptr<IDataSet> set;
  };
  std::array<Entry, std::size_t(Place::Count)> entries;
};
template <class Place>
PerRun<Table<Place>> table;

// Returns the places that have a position in the given order, sorted by position.
template <class Place>
std::vector<Place> InOrder(int Positions::*order, SavePart part = SavePart::All)
{
  static constexpr auto positions = PositionsOf(Place());
  const auto positionOf = [order](Place place) { return positions[std::size_t(place)].*order; };
  std::vector<Place> places;
  for (std::size_t i = 0; i < positions.size(); ++i) {
    const int position = positionOf(Place(i));
    const bool isAfter = position > afterServer;
    if (position > 0 && (part == SavePart::All || isAfter == (part == SavePart::AfterServerData)))
      places.push_back(Place(i));
  }
  std::ranges::stable_sort(places, {}, positionOf);
  return places;
}

// Waits until the data set is loaded, and logs a warning every 5 seconds meanwhile.
Routine WaitFor(IDataSet* set)
{
  constexpr double reportAfter = 5;
  for (double next = Clock::RealTime() + reportAfter; !set->IsDone(); co_yield Frames{1}) {
    if (Clock::RealTime() < next)
      continue;
    next += reportAfter;
    Log::Warning("Still waiting for " + TypeName(typeid(*set)));
  }
}

// Saves one data set. An exception is logged, so that the other sets are saved all the same.
void Write(IDataSet& set)
{
  Log::Guard(TypeName(typeid(set)) + " can't be saved", [&] { set.WriteToFile(); });
}

}  // namespace

template <class Place>
void DataSets<Place>::Fill(Place place, Factory make, const std::source_location& by)
{
  auto& entry = table<Place>->entries[std::size_t(place)];
  if (entry.make)
    StopAtSecondOwner("the same data set", entry.by, by);
  entry.make = make;
  entry.by = by;
}

template <class Place>
void DataSets<Place>::Create()
{
  for (auto& entry : table<Place>->entries) {
    if (entry.make && !entry.set)
      entry.set = entry.make();
  }
}

template <class Place>
IDataSet* DataSets<Place>::Get(Place place)
{
  return table<Place>->entries[std::size_t(place)].set.get();
}

template <class Place>
void DataSets<Place>::Init()
{
  for (const Place place : InOrder<Place>(&Positions::init)) {
    if (IDataSet* const set = Get(place))
      set->Init();
  }
}

template <class Place>
Routine DataSets<Place>::Load(std::function<void(Place)> before)
{
  using namespace std::chrono_literals;
  using Time = std::chrono::steady_clock;
  auto frameBegin = Time::now();
  for (const Place place : InOrder<Place>(&Positions::load)) {
    if (before)
      before(place);
    IDataSet* const set = Get(place);
    if (!set)
      continue;
    set->Load();
    co_yield WaitFor(set);
    set->OnDone();
    if (!workers::AreAwaited() && Time::now() - frameBegin > 8ms) {
      co_yield Frames{1};
      frameBegin = Time::now();
    }
  }
}

template <class Place>
bool DataSets<Place>::IsDone()
{
  return std::ranges::all_of(InOrder<Place>(&Positions::load), [](Place place) {
    const IDataSet* const set = Get(place);
    return !set || set->IsDone();
  });
}

template <class Place>
void DataSets<Place>::Tick(float seconds)
{
  for (const auto& entry : table<Place>->entries) {
    if (entry.set)
      entry.set->Tick(seconds);
  }
}

template <class Place>
void DataSets<Place>::Save(SavePart part)
{
  for (const Place place : InOrder<Place>(&Positions::save, part)) {
    if (IDataSet* const set = Get(place))
      Write(*set);
  }
}

template <class Place>
Routine DataSets<Place>::SpreadSave(SavePart part)
{
  int last = 0;
  for (const Place place : InOrder<Place>(&Positions::spreadSave, part)) {
    IDataSet* const set = Get(place);
    if (!set)
      continue;
    const int position = PositionsOf(Place())[std::size_t(place)].spreadSave;
    if (last != 0 && position != last)
      co_yield Frames{1};
    last = position;
    Write(*set);
  }
}

template class DataSets<LocalData>;
template class DataSets<ServerData>;

}  // namespace vessa
