#include <gtest/gtest.h>

#include <random>

#include "engine/app/Application.h"
#include "framework/DataSets.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"

using namespace vessa;

namespace {

// recorded calls in their order, such as "Load 3"
std::vector<std::string> calls;

// Place and number together make each instantiation a type of its own, so a local and a server
// data set with the same number don't share one.
template <class Place, int place>
struct Recorded : IDataSet {
  void Init() override { Call("Init"); }
  void Load() override
  {
    Call("Load");
    isLoaded = true;
  }
  // Only Load makes this true, so a group that has merely been initialised must still report that
  // it isn't done.
  bool IsDone() const override { return isLoaded; }
  void WriteToFile() override { Call("Write"); }

  // Static, because it needs nothing but the template argument. It writes the number of the place,
  // not its name, so Calls has to convert names in the same way.
  static void Call(const std::string& what) { calls.push_back(what + " " + std::to_string(place)); }
  bool isLoaded = false;
};

// Registers a data set for each value of the enum Place, in random order.
template <class Place>
void FillAll(std::mt19937& random)
{
  // Registers every number from 0 to Count - 1, so Count has to stay the last enumerator and the
  // numbers before it must have no gaps.
  static constexpr int count = int(Place::Count);
  // The lambdas capture nothing and therefore convert to plain function pointers. That lets
  // registrations of different types stand in one vector that can be shuffled.
  std::vector<void (*)()> fills;
  // The numbers have to be template arguments, so they are deduced from an integer sequence. With
  // a Count of 3 the fold pushes three functions, for Recorded<Place, 0>, Recorded<Place, 1> and
  // Recorded<Place, 2>.
  [&]<int... places>(std::integer_sequence<int, places...>)
  {
    (fills.push_back([] { DataSets<Place>::template Fill<Recorded<Place, places>>(Place(places)); }), ...);
  }
  (std::make_integer_sequence<int, count>());
  // Without the shuffle, a group that simply kept the order of registration could pass. The tests
  // seed the generator with a constant, so a failure can be repeated with the same standard
  // library.
  std::ranges::shuffle(fills, random);
  for (const auto fill : fills)
    fill();
}

// Builds texts in the form that Recorded::Call writes: a place with the number 4 and the word
// "Load" give "Load 4". Plain ints work as well, which the test of the start-up steps uses.
template <class Place>
std::vector<std::string> Calls(const std::string& what, const std::vector<Place>& places)
{
  std::vector<std::string> expected;
  for (const Place place : places)
    expected.push_back(what + " " + std::to_string(int(place)));
  return expected;
}

// Empties the list as it returns it, so the next comparison sees only what was called since. A
// test that left calls behind would disturb the one after it.
std::vector<std::string> TakeCalls()
{
  return std::exchange(calls, {});
}

// An empty group counts as loaded, and its routine must still come to an end instead of waiting
// for a data set.
TEST(StartUp, FinishesWithNothingRegistered)
{
  Application app;
  StartUp::Run();
  const Routine local = DataSets<LocalData>::Load().Start();
  const Routine server = DataSets<ServerData>::Load().Start();
  // Both routines were started before the first step and run side by side, so three frames have to
  // be enough for the two together.
  for (int frame = 0; frame < 3; ++frame)
    app.Step();
  EXPECT_TRUE(local.IsDone() && server.IsDone());
  EXPECT_TRUE(DataSets<LocalData>::IsDone() && DataSets<ServerData>::IsDone());
}

TEST(StartUp, RunsStepsInTheirFixedOrder)
{
  Application app;
  // Holds 0, 1, 2 and so on up to Count - 1: the steps are expected in the order of their numbers
  // in the enum.
  std::vector<int> steps(int(StartUpStep::Count));
  std::iota(steps.begin(), steps.end(), 0);
  std::mt19937 random(5);
  [&]<int... step>(std::integer_sequence<int, step...>)
  {
    // The expansion wraps the whole outer lambda, which gives one registration function for each
    // step. As step is a template argument, neither lambda captures anything.
    std::vector<void (*)()> fills{
        [] { StartUp::Fill(StartUpStep(step), [] { calls.push_back("Step " + std::to_string(step)); }); }...};
    std::ranges::shuffle(fills, random);
    for (const auto fill : fills)
      fill();
  }
  (std::make_integer_sequence<int, int(StartUpStep::Count)>());
  StartUp::Run();
  EXPECT_EQ(TakeCalls(), Calls("Step", steps));
}

// Init, Load, Save and SpreadSave each have an order of their own, so none of the lists can be
// derived from another. Assetbundle is loaded without an Init call, while ShowProxy gets Init but
// no Load.
TEST(DataSets, LoadAndSaveLocalDataInFixedOrder)
{
  Application app;
  std::mt19937 random(5);
  FillAll<LocalData>(random);
  using enum LocalData;
  using Sets = DataSets<LocalData>;
  // Create comes before Init and leaves no record, as Recorded notes only Init, Load and Write.
  Sets::Create();
  Sets::Init();
  EXPECT_EQ(TakeCalls(), Calls("Init", std::vector{MD5Config,
                                                   Language,
                                                   Player,
                                                   AdEarningStatistics,
                                                   UserProp,
                                                   FacebookEvent,
                                                   StatisticsData,
                                                   Statistics,
                                                   LiquidityStatistics,
                                                   PlayerLogin,
                                                   AchievementReward,
                                                   Config,
                                                   InnerVideo,
                                                   Guide,
                                                   ShowProxy,
                                                   DailyReward,
                                                   Pet,
                                                   ValentineSign,
                                                   SignConfig,
                                                   FAQ,
                                                   CommonActivity,
                                                   Season,
                                                   ChristmasSign}));
  EXPECT_FALSE(Sets::IsDone());
  // The routine advances with the frames of the application, so the test steps until it has ended
  // and only then compares the calls.
  const Routine load = Sets::Load().Start();
  EXPECT_TRUE(app.StepUntil([&] { return load.IsDone(); }));
  EXPECT_TRUE(Sets::IsDone());
  EXPECT_EQ(TakeCalls(), Calls("Load", std::vector{Config,        MD5Config,
                                                   Player,        Language,
                                                   Assetbundle,   AdEarningStatistics,
                                                   Season,        UserProp,
                                                   ValentineSign, SignConfig,
                                                   FacebookEvent, StatisticsData,
                                                   Statistics,    LiquidityStatistics,
                                                   PlayerLogin,   AchievementReward,
                                                   InnerVideo,    Guide,
                                                   DailyReward,   Pet,
                                                   FAQ,           CommonActivity,
                                                   ChristmasSign}));
  // The two parts together write 18 of the 23 loaded sets. Config, Language, Assetbundle,
  // InnerVideo and FAQ are loaded but not written.
  Sets::Save(SavePart::BeforeServerData);
  EXPECT_EQ(TakeCalls(), Calls("Write", std::vector{Player, MD5Config, UserProp, FacebookEvent, Guide, Pet,
                                                    SignConfig, ValentineSign, PlayerLogin, AchievementReward,
                                                    DailyReward, Season, CommonActivity, ChristmasSign}));
  Sets::Save(SavePart::AfterServerData);
  EXPECT_EQ(TakeCalls(), Calls("Write", std::vector{AdEarningStatistics, Statistics, StatisticsData,
                                                    LiquidityStatistics}));
  // Writes the same 18 sets but divides them differently: Pet moves from the first part to the
  // second, and Statistics from the second to the first. Finish completes the routine within the
  // call, so no frames are stepped here.
  Sets::SpreadSave(SavePart::BeforeServerData).Finish();
  EXPECT_EQ(TakeCalls(), Calls("Write", std::vector{Player, MD5Config, Guide, UserProp, FacebookEvent,
                                                    Statistics, StatisticsData, LiquidityStatistics,
                                                    PlayerLogin, AchievementReward, DailyReward}));
  Sets::SpreadSave(SavePart::AfterServerData).Finish();
  EXPECT_EQ(TakeCalls(), Calls("Write", std::vector{AdEarningStatistics, Pet, CommonActivity, Season,
                                                    SignConfig, ChristmasSign, ValentineSign}));
}

// Daily is loaded and written but gets no Init call, so the first list is one shorter than the
// others.
TEST(DataSets, LoadAndSaveServerDataInFixedOrder)
{
  Application app;
  std::mt19937 random(6);
  FillAll<ServerData>(random);
  using enum ServerData;
  using Sets = DataSets<ServerData>;
  Sets::Create();
  Sets::Init();
  EXPECT_EQ(TakeCalls(),
            Calls("Init", std::vector{Asset, Banner, Picture, Event, Feature, SelectSet, BackupPicture,
                                      SpecialConfig, AdStrategy, Recommend, Bulletin, FlipCardActivity,
                                      EasterActivity, GalleryRecomHot}));
  Sets::Load().Finish();
  EXPECT_EQ(TakeCalls(), Calls("Load", std::vector{Asset, Banner, Picture, Daily, Event, Feature, SelectSet,
                                                   BackupPicture, Recommend, GalleryRecomHot, SpecialConfig,
                                                   AdStrategy, Bulletin, FlipCardActivity, EasterActivity}));
  Sets::Save();
  EXPECT_EQ(TakeCalls(),
            Calls("Write", std::vector{Asset, Banner, Picture, Daily, Event, Feature, SelectSet,
                                       BackupPicture, SpecialConfig, AdStrategy, Recommend, GalleryRecomHot,
                                       Bulletin, FlipCardActivity, EasterActivity}));
  // Start already writes the first set and the next frame adds one more. The counts 1 and 2 show
  // that the work is spread over frames and not done at once.
  const Routine spread = Sets::SpreadSave().Start();
  EXPECT_EQ(calls.size(), 1u);
  app.Step();
  EXPECT_EQ(calls.size(), 2u);
  EXPECT_TRUE(app.StepUntil([&] { return spread.IsDone(); }));
  // Bulletin is written straight after SpecialConfig here, whereas Save writes it after
  // GalleryRecomHot.
  EXPECT_EQ(TakeCalls(),
            Calls("Write", std::vector{Asset, Banner, Picture, Daily, Event, Feature, SelectSet,
                                       BackupPicture, SpecialConfig, Bulletin, AdStrategy, Recommend,
                                       GalleryRecomHot, FlipCardActivity, EasterActivity}));
}

// Fills one place of each kind of registry. The error message is searched for this function's
// name, so renaming it means changing the text in the test below too.
void RegisterOne()
{
  StartUp::Fill(StartUpStep::GameSystem, [] {});
  DataSets<LocalData>::Fill<IDataSet>(LocalData::Player);
  ScreenOpeners::IsVideoReady.Fill([] { return true; });
}

TEST(StartUp, DoubleRegistrationErrorNamesBothFunctions)
{
  Application app;
  RegisterOne();
  // Returns an empty text if nothing was thrown. Neither name can be found in that, so a missing
  // error fails the test as well.
  const auto messageOf = [](void (*registerOther)()) -> std::string {
    try {
      registerOther();
    } catch (const std::logic_error& error) {
      return error.what();
    }
    return "";
  };
  // These are named functions and not lambdas because the message must contain the name of the
  // function that registered second.
  struct Other {
    static void RegisterStep()
    {
      StartUp::Fill(StartUpStep::GameSystem, [] {});
    }
    static void RegisterData() { DataSets<LocalData>::Fill<IDataSet>(LocalData::Player); }
    static void RegisterOpener()
    {
      ScreenOpeners::IsVideoReady.Fill([] { return false; });
    }
  };
  for (const auto& [other, name] :
       {std::pair(&Other::RegisterStep, "RegisterStep"), std::pair(&Other::RegisterData, "RegisterData"),
        std::pair(&Other::RegisterOpener, "RegisterOpener")}) {
    const std::string message = messageOf(other);
    EXPECT_NE(message.find("RegisterOne"), message.npos) << message;
    EXPECT_NE(message.find(name), message.npos) << message;
  }
}

// An opener that returns a value gives false, null or Idle while it is unfilled. One that takes a
// callback still has to call it, with false, or its caller would wait forever.
TEST(ScreenOpeners, ReturnDefaultsUntilAssigned)
{
  Application app;
  EXPECT_FALSE(ScreenOpeners::IsVideoReady.IsFilled());
  EXPECT_FALSE(ScreenOpeners::IsVideoReady());
  EXPECT_EQ(ScreenOpeners::ShowLastPictureSet({}), nullptr);
  EXPECT_EQ(ScreenOpeners::GetPictureLoadState("castle"), PictureLoadState::Idle);

  std::vector<bool> ends;
  ScreenOpeners::PlayVideo({.onEnd = [&](bool success) { ends.push_back(success); }});
  // PlayVideo answers within the call. Comparing with a vector of one element also shows that the
  // callback ran exactly once.
  EXPECT_EQ(ends, std::vector{false});

  const Tracked owner;
  std::vector<bool> answers;
  ScreenOpeners::SharePicture(&owner, "castle", [&](bool success) { answers.push_back(success); });
  // SharePicture, in contrast, must not answer before it returns; the single answer arrives within
  // the next two frames.
  EXPECT_TRUE(answers.empty());
  app.Step();
  app.Step();
  EXPECT_EQ(answers, std::vector{false});
}

}  // namespace
