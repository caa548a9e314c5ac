#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <source_location>

#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

// Data that is read at the start and written back when it has changed.
class IDataSet {
public:
  virtual ~IDataSet() = default;
  virtual void Init() {}
  virtual void Load() {}
  virtual bool IsDone() const { return true; }  // what Load began is ready
  virtual void OnDone() {}                      // once, when the start has seen that
  virtual void WriteToFile() {}
  virtual void Tick(float /*seconds*/) {}
};

// The player's own data. The places stand in the order in which the sets are made; DataSets.cpp lists the
// other orders.
enum class LocalData : std::int32_t {
  Config,
  Player,
  Language,
  MD5Config,
  Assetbundle,
  UserProp,
  FacebookEvent,
  StatisticsData,
  Statistics,
  LiquidityStatistics,
  PlayerLogin,
  AdEarningStatistics,
  AchievementReward,
  InnerVideo,
  Guide,
  DailyReward,
  Pet,
  SignConfig,
  ChristmasSign,
  ValentineSign,
  FAQ,
  Season,
  CommonActivity,
  ShowProxy,  // the counts that are shown; only initialised here
  Count
};

// What the server says.
enum class ServerData : std::int32_t {
  Picture,
  Banner,
  Daily,
  Asset,
  Event,
  Feature,
  SelectSet,
  BackupPicture,
  SpecialConfig,
  Recommend,
  Bulletin,
  FlipCardActivity,
  EasterActivity,
  AdStrategy,
  GalleryRecomHot,
  Count
};

// The server's data is saved in the middle of the local data.
enum class SavePart : std::int32_t { BeforeServerData, AfterServerData, All };

// One table for each of the two: DataSets<LocalData> and DataSets<ServerData>. Modules fill its places; an
// empty one is left out and counts as loaded, a second owner stops the start.
template <class Place>
class DataSets {
public:
  using Factory = std::unique_ptr<IDataSet> (*)();

  static void Fill(Place place, Factory make,
                   const std::source_location& by = std::source_location::current());
  template <class DataSet>
  static void Fill(Place place, const std::source_location& by = std::source_location::current())
  {
    Fill(
        place, []() -> std::unique_ptr<IDataSet> { return std::make_unique<DataSet>(); }, by);
  }

  static void Create();
  // Null while the place is empty, and before Create.
  static IDataSet* Get(Place place);
  template <class DataSet>
  static DataSet* Get(Place place)
  {
    return static_cast<DataSet*>(Get(place));
  }

  static void Init();
  // One after another, as many in a frame as keep the loading screen moving. "before" is told each place,
  // empty ones too.
  static Routine Load(std::function<void(Place)> before = {});
  static bool IsDone();
  static void Tick(float seconds);
  static void Save(SavePart part = SavePart::All);
  // The same spread over frames, in an order of its own.
  static Routine SpreadSave(SavePart part = SavePart::All);
};

extern template class DataSets<LocalData>;
extern template class DataSets<ServerData>;

}  // namespace vessa
