#include <gtest/gtest.h>

#include <deque>
#include <numeric>
#include <optional>
#include <set>

#include "account/PlayerLoginProxy.h"
#include "activities/common/ActivityKinds.h"
#include "activities/egg/EggActivityMemoryData.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/GlobalData.h"
#include "data/PicData.h"
#include "data/PurifierManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Finish.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

struct Start {
  int hour;  // hour of 14 December 2026, a day on which the garden and the egg event are open
  bool isOffline = false, isFull = false;
  int daysAhead = 0;  // days by which the device's clock is ahead
};

// Starts the game with this data folder, at the given time and in the given circumstances.
struct Game : BeforeStart, WholeGame {
  Game(const LastingFolder& folder, Start start)
      : BeforeStart([start] { Prepare(start); }), WholeGame({.dataFolder = folder.path}, 300)
  {
    if (!start.isFull)
      return;
    // Closes the message about the full disk. Otherwise it would appear later, while the test paints.
    EXPECT_TRUE(WaitFor("Panel_DiskFullErrorTip", 15));
    GoBack();
    Pass(1);
  }

private:
  static void Prepare(Start start)
  {
    const DateTime now = DateTime(2026, 12, 14).AddHours(start.hour).AddDays(start.daysAhead);
    Clock::SetDeviceTime(now.ToUnixSeconds(), 0);
    HttpClient::SetOffline(start.isOffline);
    GlobalData::activeDayCount = 10;  // the garden opens on the player's third day
    if (start.isFull)
      Files::SetFault(
          [](Files::Step step, const std::string&) { return step == Files::Step::Write ? ENOSPC : 0; });
  }
};

// pictures that the player has finished: one picture, or all pieces of a jigsaw
std::vector<std::string> works;

void Finish(WholeGame& game)
{
  for (const std::string& picture : works) {
    game.Touch(picture);
    ASSERT_TRUE(game.IsPainting(picture));
    game.Pass(1);
    game.Finish();
    game.GoBack();
    ASSERT_TRUE(game.WaitFor("GameMainWindow"));
    game.Pass(1);
  }
}

void FinishPicture(WholeGame& game)
{
  works = {*std::ranges::find_if_not(game.open, [](const std::string& name) {
    return DataHelper::IsJigsawPic(name) || DataHelper::IsWallpaperPic(name);
  })};
  Finish(game);
}

void FinishJigsaw(WholeGame& game)
{
  works.clear();
  const std::string& piece = *std::ranges::find_if(game.open, &DataHelper::IsJigsawPic);
  for (const PicDataPtr& other : DataHelper::GetJigsawPictureByPicName(piece)->GetPicList())
    works.push_back(other->GetPicNameID());
  Finish(game);
}

std::string DescribeWorks(WholeGame&)
{
  std::set<std::string> kinds;
  for (const std::string& picture : works) {
    const MyPictureInfo* const work = DataHelper::GetMyPic(picture);
    const auto painting = FileHelper::LoadPicSaveData(picture);
    const bool isDrawn =
        DataHelper::IsPictureFileLocalExist(picture, PicTextureType::Paint_Low, PicAspectType::Normal);
    kinds.insert(Format("{0}, {1} strokes, {2}; ",
                        !work              ? "no work"
                        : work->isFinished ? "finished"
                                           : "begun",
                        painting ? int(painting->record.steps.size()) : 0, isDrawn ? "drawn" : "not drawn"));
  }
  return std::accumulate(kinds.begin(), kinds.end(), std::string());
}

void Choose(DetailBtnType button)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(works[0]);
  UIBridge::onDetailViewBtnClick.Raise(
      {.btnType = button, .picName = works[0], .groupId = picture->GetJigsawId()});
}

void Repaint(WholeGame& game, bool paints)
{
  Choose(DetailBtnType::Restart);
  game.app.StepUntil([&] { return game.IsShown("Panel_PaintView") || game.IsShown("Panel_MessageBox"); });
  if (!game.IsShown("Panel_PaintView"))
    return;  // offline, the picture can't be downloaded
  game.Pass(1);
  if (paints) {
    EXPECT_TRUE(game.TakesPaint());
  }
  game.GoBack();
  EXPECT_TRUE(game.WaitFor("GameMainWindow"));
}

void FreeUpSpace(WholeGame& game)
{
  bool isDone = false;
  PurifierManager::Instance()->CleanFinshedData([&](const CleanInfoArg& info) { isDone |= info.IsFinished; });
  EXPECT_TRUE(game.app.StepUntil([&] { return isDone; }));
}

// Finishes the picture on a disk that stores the painting but not its images.
void FinishWithoutImages(WholeGame& game)
{
  Files::SetFault([](Files::Step step, const std::string& path) {
    return step == Files::Step::Write && path.find("PicTex/") != path.npos ? ENOSPC : 0;
  });
  FinishPicture(game);
}

void FinishAndFreeUpSpace(WholeGame& game)
{
  FinishPicture(game);
  FreeUpSpace(game);
}

void ChangeAccount(WholeGame& game)
{
  for (const char* const player : {"anna", "ben"}) {
    Settings::Set("account", player);
    DataHelper::PlayerLogin(LoginType::Google);
    EXPECT_TRUE(game.app.StepUntil([] { return DataHelper::IsPlayerLogined(); }));
    game.Pass(3);
    DataHelper::PlayerLogout();
  }
}

// Opens the garden and loads the egg event. Returns false if one of them isn't available.
bool VisitGarden(WholeGame& game)
{
  const auto isOpen = [] {
    return SeasonMgr::Instance()->CanShowEntrance() && ActivityKinds::Find<EggActivityMemoryData>();
  };
  if (!game.app.StepUntil(isOpen, 20))
    return false;
  SeasonMgr::Instance()->EnterSeason();
  ActivityKinds::Find<EggActivityMemoryData>()->Store();
  game.Pass(1);
  return true;
}

void GrowFlower(WholeGame& game)
{
  FinishPicture(game);  // the egg event starts after the first finished picture
  ASSERT_TRUE(VisitGarden(game));
  SeasonProxy& garden = *SeasonProxy::Get();
  garden.SowFlower(garden.GetSaveData().FlowerDataList.at(0).Id);
  ActivityKinds::Find<EggActivityMemoryData>()->SetTokenCount(33);
}

std::string DescribeGarden(WholeGame& game)
{
  EXPECT_TRUE(VisitGarden(game));
  int levels = 0;
  for (const SeasonFlowerSaveData& flower : SeasonProxy::Get()->GetSaveData().FlowerDataList)
    levels += flower.Level;
  return Format("{0} levels, {1} eggs", levels, ActivityKinds::Find<EggActivityMemoryData>()->save.token);
}

struct Way {
  const char* name;
  void (*prepare)(WholeGame& game);
  void (*act)(WholeGame& game);
  std::string (*describe)(WholeGame& game) = &DescribeWorks;
  // true if the action replaces or deletes the player's work; otherwise nothing may change
  bool asksForLoss = true;
  int daysAhead = 0;  // days by which the device's clock is ahead during the action

  friend void PrintTo(const Way& way, std::ostream* out) { *out << way.name; }
};

const Way ways[] = {
    {"repaint", &FinishPicture, [](WholeGame& game) { Repaint(game, true); }},
    {"repaint, and leave it", &FinishPicture, [](WholeGame& game) { Repaint(game, false); }},
    {"repaint what must be downloaded", &FinishAndFreeUpSpace, [](WholeGame& game) { Repaint(game, true); }},
    {"delete", &FinishPicture, [](WholeGame&) { Choose(DetailBtnType::Delete); }},
    {"delete a jigsaw", &FinishJigsaw, [](WholeGame&) { Choose(DetailBtnType::DeleteJigsaw); }},
    {"free up space", &FinishPicture, &FreeUpSpace, &DescribeWorks, false},
    {"free up space before all is drawn", &FinishWithoutImages, &FreeUpSpace, &DescribeWorks, false},
    {"other accounts", &FinishPicture, &ChangeAccount, &DescribeWorks, false},
    {"a clock in the next season", &GrowFlower, [](WholeGame& game) { VisitGarden(game); }, &DescribeGarden,
     false, 90},
};

// Starts the game with this data folder and returns a description of the player's works or garden.
std::string DescribeNextStart(const LastingFolder& folder, const Way& way)
{
  Game game(folder, {.hour = 15, .isOffline = way.describe == &DescribeWorks});
  game.Pass(3);  // time for the game to repair what the kill has left unfinished
  Files::WaitForAll();
  return way.describe(game);
}

class InterruptedAction : public testing::TestWithParam<Way> {};
INSTANTIATE_TEST_SUITE_P(, InterruptedAction, testing::ValuesIn(ways));

}  // namespace

// After a kill at any moment, the player must have either the old or the new state, never a mixture.
TEST_P(InterruptedAction, LeavesEitherTheOldOrTheNewState)
{
  const Way& way = GetParam();
  const LastingFolder start;
  {
    Game game(start, {.hour = 9});
    ASSERT_NO_FATAL_FAILURE(way.prepare(game));
    game.app.RequestQuit();
    ASSERT_TRUE(game.app.StepUntil(&Application::IsQuitting));
  }
  const std::string before = DescribeNextStart(LastingFolder(start.path), way);
  std::string after = before;
  const auto check = [&](const LastingFolder& folder, const std::string& what) {
    const std::string found = DescribeNextStart(folder, way);
    EXPECT_TRUE(found == before || found == after)
        << what << ": " << found << "\nbefore: " << before << "\nafter: " << after;
  };
  // Performs the action and copies the data folder before each change of the player's files, as a kill at
  // that moment would leave the folder.
  std::deque<LastingFolder> kills;
  {
    const LastingFolder folder(start.path);
    {
      Game game(folder, {.hour = 12, .daysAhead = way.daysAhead});
      Files::SetFault([&](Files::Step step, const std::string& path) {
        const auto holds = [&](const char* part) { return path.find(part) != path.npos; };
        const bool isHis = holds("PicSave/") || holds("_PL") || holds("user.player") || holds("__SeasonData");
        if (isHis && (step == Files::Step::Replace || step == Files::Step::Delete))
          kills.emplace_back(folder.path);
        return 0;
      });
      way.act(game);
      Files::WaitForAll();
      Files::SetFault({});
    }
    if (way.asksForLoss)
      after = DescribeNextStart(folder, way);
    else
      check(folder, "in good times");
  }
  const std::size_t all = kills.size(), most = std::getenv("FULL_TESTS") ? all : 3;
  for (std::size_t i = 0; i < std::min(most, all); ++i)
    check(kills[i * all / most], Format("kill {0} of {1}", int(i * all / most) + 1, int(all)));

  for (const auto& [isFull, isOffline] : {std::pair(true, false), {false, true}, {true, true}}) {
    const LastingFolder folder(start.path);
    std::optional<LastingFolder> killed;
    {
      Game game(folder, {.hour = 12, .isOffline = isOffline, .isFull = isFull, .daysAhead = way.daysAhead});
      way.act(game);
      Files::WaitForAll();
      killed.emplace(folder.path);
      Files::SetFault({});
    }
    const std::string what = std::string(isFull ? "full disk" : "") + (isOffline ? ", no network" : "");
    check(*killed, what + ", kill");
    check(folder, what);
  }
}
