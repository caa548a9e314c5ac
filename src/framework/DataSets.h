#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <source_location>

#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

// Base class of data that is loaded at the start and saved, for example, when the game is paused or ends.
// DataSets creates and calls all data sets.
class IDataSet {
public:
  virtual ~IDataSet() = default;
  virtual void Init() {}
  virtual void Load() {}
  virtual bool IsDone() const { return true; }  // whether everything that Load() started is loaded
  virtual void OnDone() {}  // Called once, after IsDone() has returned true during the start.
  virtual void WriteToFile() {}
  virtual void Tick(float /*seconds*/) {}
};

// Data sets about the player and this installation. They are created in this order; DataSets.cpp lists the
// orders of loading and saving.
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
  // Counters that the screens show (hints, tokens ...). This set is only initialised, never loaded or saved.
  ShowProxy,
  Count
};

// Data sets that hold what the server sent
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

// Local data is saved in two parts, with the server's data between them.
enum class SavePart : std::int32_t { BeforeServerData, AfterServerData, All };

// All data sets of one kind: DataSets<LocalData> and DataSets<ServerData>. Each Module.cpp adds its own sets
// with Fill(). An empty place is skipped and counts as loaded; filling a place twice ends the program at its
// start.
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
  // Returns null before Create() and for an empty place.
  static IDataSet* Get(Place place);
  template <class DataSet>
  static DataSet* Get(Place place)
  {
    return static_cast<DataSet*>(Get(place));
  }

  static void Init();
  // Loads the data sets one after another, spread over frames so that the loading screen keeps moving. Calls
  // "before" with the enum value of each data set before loading it, also if no module has added that set.
  static Routine Load(std::function<void(Place)> before = {});
  static bool IsDone();
  static void Tick(float seconds);
  static void Save(SavePart part = SavePart::All);
  // Saves like Save(), but spread over several frames and in a different order.
  static Routine SpreadSave(SavePart part = SavePart::All);
};

extern template class DataSets<LocalData>;
extern template class DataSets<ServerData>;

}  // namespace vessa
