#include <gtest/gtest.h>

#include <cstdlib>
#include <limits>
#include <map>

#include "app/GameMainWindow.h"
#include "app/PopUITaskMananger.h"
#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Resources.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvent.h"
#include "engine/kit/Counts.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/RandomPlayer.h"
#include "framework/events/Finish.h"
#include "phone/LocalPhone.h"
#include "tests/app/WholeGame.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// Chooses at random whether requests to the server and to the phone succeed, fail or are never answered.
void ChooseAnswers(WholeGame& game)
{
  game.server->ClearFaults();
  const int luck = Random::Range(0, 4);
  if (luck < 3)
    game.server->AddFault({.refuses = luck == 0,
                           .delay = luck == 1 ? std::numeric_limits<double>::infinity() : 0,
                           .cutAfter = luck == 2 ? 1000 : -1});
  for (const char* request : {"ShowRewardVideo", "ShowInterstitialAD", "loginGoogle", "SavePicture",
                              "getFirebaseDocData", "updateOrAddDocData", "DeleteStoreData"})
    LocalPhone::Current()->SetAnswer(request, PhoneAnswer(Random::Range(0, 4)), Random::Range(0.0f, 3.0f));
}

std::string GetTopWindow()
{
  const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
  return top ? std::string(top->GetClass().name) : "nothing";
}

// Tries to return to the gallery with the back key. Returns false if 20 attempts aren't enough.
bool ComesBack(WholeGame& game)
{
  for (int i = 0; i < 20; ++i) {
    game.Pass(1);
    if (GetTopWindow() == "GameMainWindow" && game.app.Tap("GameMainWindow/item_Gallery"))
      return true;
    game.app.SendKey("Escape");
  }
  return false;
}

// Always touches one of the buttons that it has touched least, so it soon reaches all screens.
class CuriousPlayer {
public:
  void Touch(Application& app)
  {
    int fewest = std::numeric_limits<int>::max();
    std::vector<std::pair<std::string, Vec2>> choice;
    for (TakesPointerClick* const button :
         UIManager::Instance()->GetRoot()->GetAllBelow<TakesPointerClick>()) {
      const SceneObject& object = dynamic_cast<Component&>(*button).GetObject();
      const Vec2 middle = PlaceOnScreen(object).Center();
      const SceneObject* const touched = object.IsActiveInTree() ? Input::FindTouched(middle) : nullptr;
      if (!touched || touched->GetAbove<TakesPointerClick>() != button)
        continue;
      const std::string name = NameOf(object);
      if (m_touches[name] < fewest) {
        fewest = m_touches[name];
        choice.clear();
      }
      if (m_touches[name] == fewest)
        choice.push_back({name, middle});
    }
    if (choice.empty())
      return;
    const auto& [name, place] = choice[Random::Range(0, int(choice.size()))];
    ++m_touches[name];
    app.Tap(place);
  }

private:
  // Removes digits from the name, so that all rows of a list count as the same button.
  static std::string NameOf(const SceneObject& object)
  {
    std::string name;
    for (const SceneObject* part = &object; part; part = part->GetParent())
      name += part->name + "/";
    std::erase_if(name, [](char letter) { return letter >= '0' && letter <= '9'; });
    return name;
  }

  std::map<std::string, int> m_touches;
};

}  // namespace

TEST(RandomPlay, CanAlwaysReturnToTheGallery)
{
  const bool isFull = std::getenv("FULL_TESTS");
  for (int seed = 1; seed <= (isFull ? 10 : 2); ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    Random::Seed(seed);
    WholeGame game;
    RandomPlayer player(game.app, {.midnight = 1});
    for (int part = 0; part < (isFull ? 10 : 3); ++part) {
      SCOPED_TRACE("after " + std::to_string(part + 1) + "000 frames");
      ChooseAnswers(game);
      GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, true);
      player.Play(1000);
      player.LiftAll();
      ASSERT_TRUE(ComesBack(game)) << "it ends in " << GetTopWindow();
      EXPECT_FALSE(PopUITaskMananger::Instance()->GetIsPause());
      GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
      const std::string picture = part % 2 ? "cottage" : "fish";
      WholeGame::Touch(picture);
      ASSERT_TRUE(game.IsPainting(picture)) << "it ends in " << GetTopWindow();
      game.Pass(1);
      ASSERT_TRUE(game.TakesPaint());
    }
  }
}

// Tries the game's buttons for several days, each with the data of the day before. The player must always
// find a way back to the gallery, and be able to open a picture there.
TEST(RandomPlay, CanReturnToTheGalleryAfterTryingAllButtons)
{
  Random::Seed(1);
  CuriousPlayer player;
  const LastingFolder folder;
  const DateTime firstDay(2026, 3, 1, 15, 0, 0);
  const std::string lastError = Log::LastError();
  for (int day = 0; day < (std::getenv("FULL_TESTS") ? 30 : 4); ++day) {
    SCOPED_TRACE("day " + std::to_string(day));
    const BeforeStart clock([&] { Clock::SetDeviceTime(firstDay.AddDays(day).ToUnixSeconds(), 0); });
    WholeGame game({.dataFolder = folder.path});
    if (day % 4 == 3)
      ChooseAnswers(game);
    for (int i = 0; i < 200; ++i) {
      player.Touch(game.app);
      game.Pass(Random::Range(0.1f, 1.0f));
    }
    // Some windows ignore the back key and have only a button that closes them.
    for (int i = 0; i < 20 && !ComesBack(game); ++i)
      player.Touch(game.app);
    ASSERT_EQ(GetTopWindow(), "GameMainWindow");
    EXPECT_EQ(Log::LastError(), lastError);
    game.server->ClearFaults();
    const std::string& picture = game.open.at(day % game.open.size());
    UIBridge::onDetailViewBtnClick.Raise({.btnType = DetailBtnType::Restart, .picName = picture});
    ASSERT_TRUE(game.IsPainting(picture)) << "it ends in " << GetTopWindow();
  }
}

// Opens ten pictures of different kinds repeatedly, and finishes every second one. No objects may be left
// over.
TEST(LongPlay, LeaksNoObjects)
{
  // In 1970 there are no events, whose windows would come and go.
  const BeforeStart clock([] { Clock::SetDeviceTime(0, 0); });
  WholeGame game;
  Counts tenth;
  for (int i = 0; i < (std::getenv("FULL_TESTS") ? 200 : 20); ++i) {
    SCOPED_TRACE("picture " + std::to_string(i + 1));
    const std::string& picture = game.open.at(i % 10 * game.open.size() / 10);
    const bool finishes = i % 2;
    UIBridge::onDetailViewBtnClick.Raise({.btnType = DetailBtnType::Restart, .picName = picture});
    ASSERT_TRUE(game.IsPainting(picture));
    game.Pass(1);
    ASSERT_TRUE(game.TakesPaint());
    if (finishes)
      game.Finish();
    game.GoBack();
    ASSERT_TRUE(game.WaitFor("GameMainWindow"));
    game.Pass(3);
    Resources::ReleaseUnused();  // the window about a new achievement may have loaded textures
    // The first ten pictures also load screens that only some kinds of pictures use. So objects are compared
    // from the tenth picture on.
    if (i == 9) {
      tenth = Counts::Now();
    } else if (i % 10 == 9) {
      EXPECT_EQ(tenth.Differences(Counts::Now()), "");
    }
  }
}
