#include <gtest/gtest.h>

#include <sstream>

#include "analytics/DeliveryStatisticser_New.h"
#include "analytics/Liquidity.h"
#include "analytics/LiquidityRules.h"
#include "analytics/PictureEvents.h"
#include "analytics/StatisticsDataProxy.h"
#include "analytics/StatisticsHelper.h"
#include "analytics/StatisticsProxy.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/ServerConfig.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"
#include "framework/events/Paint.h"
#include "framework/formats/SExtensions.h"
#include "loading/DataManager.h"
#include "net/NetFeatureDataProxy.h"
#include "net/NetGalleryRecomHotDataProxy.h"
#include "net/NetSelectSetDataProxy.h"
#include "net/ServerRecords.h"
#include "paint/PaintRuntimeData.h"
#include "sdk/SDKManager.h"
#include "tests/analytics/Reports.h"

namespace vessa {
void RegisterAnalytics();
void RegisterConfig();
void RegisterData();
void RegisterLoading();
}  // namespace vessa

using namespace vessa;
using namespace vessa::StatisticsHelper;

namespace {

constexpr double firstEvening = 1'739'124'000;  // the first start of the game, 2025-02-09 18:00 UTC
constexpr double hour = 3600, day = 24 * hour;

// A run of the game that continues with the data of earlier runs.
struct GameRun {
  explicit GameRun(const std::string& folder, double time = firstEvening) : app({.dataFolder = folder})
  {
    Clock::SetDeviceTime(time, 0);
    RegisterConfig();
    RegisterData();
    RegisterLoading();
    RegisterAnalytics();
    DateTime known;
    if (!GlobalData::TryGetRegisterDateTime(known))
      GlobalData::SetRegisterDateTime(DataHelper::GetDate());
    DeliveryStatisticser_New::Instance();
    DataManager::Instance()->LoadData();
    EXPECT_TRUE(app.StepUntil([] { return DataManager::Instance()->IsDone(); }));
    GameResponse::Common::onDataInitFinish.Raise({});
    reports.Take();
  }
  ~GameRun() { DataSets<LocalData>::Save(); }

  void Finish(const std::string& picture)
  {
    const auto data = std::make_shared<PaintRuntimeData>();
    GameResponse::Paint::onPaintInitFinish.Raise({.picNameID = picture, .runtimeData = data});
    GameResponse::Paint::onSavePaintedData.Raise(
        {.picNameID = picture, .isFinishPaint = true, .totalPaintTime = 60, .runtimeData = data});
    GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = picture});
    GameResponse::Paint::onExitPaint.Raise({.picNameID = picture, .isFinishPaint = true});
  }
  static void SetSwitch(const std::string& name, const std::string& value)
  {
    ServerConfig::Instance();
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({{{name, value}}});
  }
  // Returns the names of the milestones reported since the last call.
  std::string TakeMilestones()
  {
    std::string names;
    const std::string all = reports.Take();
    for (std::size_t begin = 0; begin < all.size(); begin = all.find('\n', begin) + 1) {
      const std::string name = all.substr(begin, all.find(' ', begin) - begin);
      if (name.starts_with("u_"))
        names += (names.empty() ? "" : " ") + name;
    }
    return names;
  }

  Application app;
  SDKManager& sdk = *SDKManager::Instance();
  Reports reports;
};

struct PlayerStatisticsTest : testing::Test {
  const LastingFolder folder;
};

}  // namespace

TEST_F(PlayerStatisticsTest, EachPictureStepIsReportedOnceDespiteRestarts)
{
  {
    GameRun run(folder.path);
    NormalPicClickExtraData daily(PicViewType::Daily, DataHelper::PicTypeInUI::daily);
    daily.galleryName = "Animals";
    Send_ImageFunnel(Action_ImageFunnel::finish, "cat", &daily);
    Send_ImageFunnel(Action_ImageFunnel::finish, "cat", &daily);
    Send_ImageFunnel(Action_ImageFunnel::quit, "");
    EXPECT_EQ(
        run.reports.Take(),
        R"(act_image_funnel {"e_action":"show","e_object":"cat","e_scenes":"daily","e_status":"nonreward","e_type":"Animal"}
act_image_funnel {"e_action":"finish","e_object":"cat","e_scenes":"daily","e_status":"nonreward","e_type":"Animal",)"
        R"("e_flip_activity_bonustimes":0,"e_flip_activity_canceltimes":0}
)");
    daily.viewType = PicViewType::StoryDetail;
    daily.unlockData.unlockType = PictureUnlockData::UnlockType::onlyVideo;
    Send_ImageFunnel(Action_ImageFunnel::show, "dog", &daily);
    Send_LoadPicture(Action_LoadPicture::load_picture_success, "cat", 1234);
    Send_LoadPicture(Action_LoadPicture::load_picture_success, "cat", 1);
    EXPECT_EQ(
        run.reports.Take(),
        R"(act_image_funnel {"e_action":"show","e_object":"dog","e_scenes":"gallery","e_status":"reward",)"
        R"("e_source":"Animals"}
act_load_picture {"e_action":"load_picture_success","e_object":"cat","e_type":"Pure","e_number":"1234"}
)");
  }
  GameRun run(folder.path);
  Send_ImageFunnel(Action_ImageFunnel::finish, "cat");
  Send_ImageFunnel(Action_ImageFunnel::show, "dog");
  EXPECT_EQ(run.reports.Take(), "");
}

TEST_F(PlayerStatisticsTest, CollectionsAreReportedAsShownBeforeOtherSteps)
{
  GameRun run(folder.path);
  using Set = Action_SelectSetFunner;
  for (const int count : {0, 3})
    SendSelectSetFunnelStatistics(Set::finish_, Sences_SelectSetFunner::events, "s", count);
  SendSelectSetFunnelStatistics(Set::show, Sences_SelectSetFunner::events, "s");
  SendSelectSetFunnelStatistics(Set::click, Sences_SelectSetFunner::events, "");
  for (int i = 0; i < 2; ++i)
    SendFeatureFunnelStatistics(Action_FeatureFunner::get_reward, Sences_FeatureFunner::popup_tip, "f");
  EXPECT_EQ(run.reports.Take(), R"(act_selected_funnel {"e_action":"show","e_scenes":"events","e_object":"s"}
act_selected_funnel {"e_action":"finish_","e_scenes":"events","e_object":"s"}
act_selected_funnel {"e_action":"finish_3","e_scenes":"events","e_object":"s"}
act_feature_funnel {"e_action":"show","e_object":"f","e_scenes":"popup_tip"}
act_feature_funnel {"e_action":"get_reward","e_object":"f","e_scenes":"popup_tip"}
)");
}

// Pictures a and b form a collection, and c, d and e a set. The reports must also say when all of them
// are finished.
TEST_F(PlayerStatisticsTest, FinishedPicturesReportTheProgressOfTheirCollection)
{
  GameRun run(folder.path);
  DataSets<ServerData>::Fill<NetFeatureDataProxy>(ServerData::Feature);
  DataSets<ServerData>::Fill<NetSelectSetDataProxy>(ServerData::SelectSet);
  DataSets<ServerData>::Create();
  DataSets<ServerData>::Init();
  const Routine load = DataSets<ServerData>::Load().Start();
  ASSERT_TRUE(run.app.StepUntil([&] { return load.IsDone(); }));
  const auto feature = std::make_shared<TempData_FeatureConfig>(TempData_FeatureConfig{.featureId = "f"});
  const auto set = std::make_shared<TempData_SelectSetConfig>(TempData_SelectSetConfig{.id = "s"});
  for (const char* const name : {"a", "b"}) {
    TempData_FeaturePicture& picture = feature->pics.emplace_back();
    picture.picName = name;
    picture.featureId = "f";
  }
  for (const char* const name : {"c", "d", "e"})
    set->pics.emplace_back().picName = name;
  GameResponse::NetLoad::onFinishLoadTargetFeatureConfig.Raise({feature});
  GameResponse::NetLoad::onFinishLoadTargetSelectSetConfig.Raise({set});
  const auto finish = [&](const std::string& picture, PicViewType from) {
    SetPicExtraDataForImageFunner(
        std::make_shared<NormalPicClickExtraData>(from, DataHelper::PicTypeInUI::baseType), picture);
    run.reports.Take();
    run.Finish(picture);
    std::istringstream lines(run.reports.Take());
    std::string steps;
    for (std::string line; std::getline(lines, line);)
      steps += line.find("_funnel {") == line.npos ? "" : line + "\n";
    return steps;
  };
  SetShownFeature(Sences_FeatureFunner::events);
  SetShownSelectSet("s", Sences_SelectSetFunner::banner);
  EXPECT_EQ(finish("a", PicViewType::Featured2),
            R"(act_feature_funnel {"e_action":"show","e_object":"f","e_scenes":"events"}
act_feature_funnel {"e_action":"finish_1","e_object":"f","e_scenes":"events"}
)");
  EXPECT_EQ(finish("b", PicViewType::Gallery),
            R"(act_feature_funnel {"e_action":"finish_2","e_object":"f","e_scenes":"events"}
act_feature_funnel {"e_action":"finish_all","e_object":"f","e_scenes":"events"}
)");
  EXPECT_EQ(finish("c", PicViewType::Gallery), "") << "not from its set";
  EXPECT_EQ(finish("d", PicViewType::PictureSet),
            R"(act_selected_funnel {"e_action":"show","e_scenes":"banner","e_object":"s"}
act_selected_funnel {"e_action":"finish_2","e_scenes":"banner","e_object":"s"}
)");
  EXPECT_EQ(finish("e", PicViewType::PictureSet),
            R"(act_selected_funnel {"e_action":"finish_3","e_scenes":"banner","e_object":"s"}
act_selected_funnel {"e_action":"finish_all","e_scenes":"banner","e_object":"s"}
)");
}

TEST_F(PlayerStatisticsTest, PictureActionsAreSentToFacebook)
{
  GameRun run(folder.path);
  using enum Action_ImageFunnel;
  for (const auto& [action, event] :
       std::initializer_list<std::pair<Action_ImageFunnel, std::string>>{{save, "fb_mobile_add_to_wishlist"},
                                                                         {share, "fb_mobile_add_to_wishlist"},
                                                                         {finish, "fb_mobile_add_to_cart"},
                                                                         {enter, "fb_mobile_content_view"},
                                                                         {quit, ""}}) {
    SendFacebookImageEvent(action, "cat", 9);
    EXPECT_EQ(run.reports.Take(), event.empty()
                                      ? ""
                                      : "SendFacebookEvent " + event +
                                            R"( 9 {"fb_content_id":"cat","fb_content_type":"Animal",)"
                                            R"("fb_description":"","fb_currency":"USD"})"
                                            "\n");
  }
}

TEST_F(PlayerStatisticsTest, RecommendedPicturesAreReportedOnceADay)
{
  GameRun run(folder.path);
  DataSets<ServerData>::Fill<NetGalleryRecomHotDataProxy>(ServerData::GalleryRecomHot);
  DataSets<ServerData>::Create();
  using namespace RecomImageFunnel;
  const std::string shown =
      R"(act_pic_recommend {"e_action":"show_pic","e_source":"hot_trend","e_object":"cat"})"
      "\n";
  for (int evening = 0; evening < 2; ++evening) {
    CheckSend_ShowRecommendPic("cat");
    CheckSend_ShowRecommendPic("cat");
    CheckSend_ShowRecommendPic("");
    EXPECT_EQ(run.reports.Take(), shown);
    run.app.Step(day);
  }
}

TEST_F(PlayerStatisticsTest, DamagedFilesAreReplacedByTheirBackup)
{
  const std::string paths[] = {PathDefine::GetStatisticsSavaDataPath(), PathDefine::GetStatisticsDataPath(),
                               PathDefine::GetLiquidityStatisticsDataPath()};
  for (const std::string& damage :
       {std::string(), std::string("{\"picFunnelDic\":"), std::string(64, '\0')}) {
    const LastingFolder own;
    for (const char* const picture : {"cat", "dog"}) {
      GameRun run(own.path);
      run.Finish(picture);
      DataHelper::RecordPictureStatisticsAction(picture, 5);
    }
    {
      const Application app({.dataFolder = own.path});
      for (const std::string& path : paths)
        Files::Save(path, damage);
    }
    const GameRun run(own.path);
    EXPECT_TRUE(DataHelper::IsExistPictureStatisticsAction("cat", 5)) << damage;
    EXPECT_GE(StatisticsProxy::Get()->GetData().finishPaintCount_total, 1) << damage;
    EXPECT_GE(Liquidity::GetAppLaunchCount(), 2) << damage;
  }
}

// Version 2 of this data was stored in the phone's preferences instead of a file. It must be read, and then
// removed from the preferences.
TEST_F(PlayerStatisticsTest, OldDataIsMovedOutOfThePreferences)
{
  constexpr char key[] = "__StatisticsDataPrefKey";
  {
    const GameRun run(folder.path);
    GamePrefs::SetInt("__StatisticsDataProxyVersion", 2);
    GamePrefs::Save();
    GamePrefs::SetString(
        key,
        SExtensions::Encrypt(R"({"version":2,"picFunnelDic":{"owl":{"actInt":{"MultipleIntValue":32}}}})",
                             Settings::Get("archive-pass-phrase")));
  }
  for (int start = 1; start <= 2; ++start) {
    const GameRun run(folder.path);
    EXPECT_TRUE(DataHelper::IsExistPictureStatisticsAction("owl", 5)) << start;
    EXPECT_EQ(GamePrefs::GetString(key), "");
  }
}

TEST_F(PlayerStatisticsTest, PaintingTimeStaysExactAfter200Hours)
{
  GameRun run(folder.path);
  GameResponse::Paint::onPaintInitFinish.Raise({.picNameID = "cat"});
  StatisticsProxy& counts = *StatisticsProxy::Get();
  counts.Tick(200 * 3600.0f);
  const double before = counts.GetData().paintSecond_total;
  for (int frame = 0; frame < 3600; ++frame)
    counts.Tick(1 / 60.0f);
  EXPECT_NEAR(counts.GetData().paintSecond_total - before, 60, 0.01);
}

TEST_F(PlayerStatisticsTest, DailyCountsAreResetAtTheFirstStartOfADay)
{
  const auto useHint = [](PaintHintArgs::HintResult result) {
    GameResponse::Paint::onPaintHint.Raise({.result = result});
  };
  {
    GameRun run(folder.path);
    run.Finish("cat");
    useHint(PaintHintArgs::HintResult::HintSuccess_Free);
    useHint(PaintHintArgs::HintResult::HintSuccess_WatchAdSuccess);
    Clock::SetDeviceTime(firstEvening + day, 0);
    run.Finish("dog");
    EXPECT_EQ(StatisticsProxy::Get()->GetData().finishPaintCount_day, 2);
  }
  const GameRun run(folder.path, firstEvening + day);
  const StatisticsData& data = StatisticsProxy::Get()->GetData();
  EXPECT_EQ(data.finishPaintCount_day, 0);
  EXPECT_EQ(data.finishPaintCount_total, 2);
  EXPECT_EQ(data.useHintCount_total, 1);
  EXPECT_EQ(data.finishPaintCount_day_startDate, "2025-2-10");
}

// The tests below check milestones: events that report when a count, such as the number of finished pictures,
// reaches a certain value, often within a certain time.

TEST_F(PlayerStatisticsTest, FinishedPicturesTriggerMilestoneReports)
{
  {
    GameRun run(folder.path);
    run.Finish("1");
    run.Finish("1");  // finishing the same picture again counts as well
    run.Finish("2");
    EXPECT_EQ(run.TakeMilestones(),
              "u_finish_count_new u_finish_count_new u_finish_count_new u_finish_count_new_24_3");
  }
  {
    GameRun run(folder.path, firstEvening + hour);
    run.Finish("3");
    EXPECT_EQ(run.TakeMilestones(), "u_finish_count_new u_c_e_0_3");
    Liquidity::CheckPictureAction(Action_LiquidityPicRecord::like, "3");
    Liquidity::CheckPictureAction(Action_LiquidityPicRecord::share, "3");
    EXPECT_EQ(run.TakeMilestones(), "u_cr_t_24_1");
  }
  {
    GameRun run(folder.path, firstEvening + day);
    run.Finish("4");
    EXPECT_EQ(run.TakeMilestones(), "u_finish_count_new u_finish_count_new_48_5 u_c_r_1_3 u_c_r_1_4");
    run.Finish("5");
    EXPECT_EQ(run.TakeMilestones(), "u_finish_count_new u_c_r_1_5");
    GameRun::SetSwitch("u_c", "r_1:5|t_0:6");  // the server changes the milestones while the game runs
    run.Finish("6");
    EXPECT_EQ(run.TakeMilestones(), "u_finish_count_new u_c_t_0_6");
  }
  GameRun run(folder.path, firstEvening + 2 * day);
  for (const char* const picture : {"7", "8", "9", "10"})
    run.Finish(picture);
  EXPECT_EQ(run.TakeMilestones(),
            "u_finish_count_new u_finish_count_new u_finish_count_new u_finish_count_new");
}

TEST_F(PlayerStatisticsTest, EachReturnToTheGameIsCountedOnce)
{
  GameRun run(folder.path);
  GameRun::SetSwitch("u_ac", "e_0:1");
  for (const int count : {3, 3, 4})
    SDKManager::OnAppReturnFront.Raise(count);
  EXPECT_EQ(run.TakeMilestones(), "u_ac_e_0_1 u_ac_e_0_1");
}

TEST(MilestoneRules, DependOnCountAndTime)
{
  const Application app;
  const DateTime activation(2025, 2, 9);
  struct Case {
    const char* rule;
    int count;
    DateTime now;
    const char* milestones;
  };
  const DateTime firstDay = activation.AddHours(18);
  for (const Case& one : std::initializer_list<Case>{
           {"e_0:3,10", 30, firstDay, "u_b_e_0_3 u_b_e_0_10"},
           {"e_0:3,10", 31, firstDay, ""},
           {"e_0:0,-1", 4, firstDay, ""},
           {"r_1:-2,3", 4, activation.AddDays(1), "u_b_r_1_3"},
           {"r_1:3", 4, activation.AddDays(1).AddSeconds(-60), ""},
           {"r_1:3", 4, activation.AddDays(2).AddSeconds(-60), "u_b_r_1_3"},
           {"r_1:3", 4, activation.AddDays(2), ""},
           {"t_24:1", 1, activation.AddHours(24), "u_b_t_24_1"},
           {"t_24:1", 1, activation.AddHours(24.5), ""},
           {"t_24:1", 1, activation.AddHours(-1), "u_b_t_24_1"},
           {"top_1:1,2", 1, firstDay, "u_b_top_1"},
           {"top_-1:1", 1, firstDay, ""},
           {"t_0,r_0:2", 2, firstDay, "u_b_t_0,r_0_2 u_b_t_0,r_0_2"},
           {"t_0,r_1:2", 2, firstDay, ""},
           {"x_1:3", 5, firstDay, ""},
           {"E_1:3", 5, firstDay, ""},
           {"e_0:3|x_1:3||:4|t_0:|,t_0,:x,5:9", 6, firstDay, "u_b_e_0_3 u_b_,t_0,_5"}}) {
    std::string names;
    for (const LiguidityCondition& condition : ParseLiquidityRule(one.rule)) {
      for (const LiquidityMilestone& milestone :
           FindMilestones(LiguidityType::u_b, condition, one.count, activation, one.now))
        names += (names.empty() ? "" : " ") + milestone.name;
    }
    EXPECT_EQ(names, one.milestones) << one.rule;
  }
}
