#include <cstdlib>

#include "config/Texts.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/PlayerDataProxy.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/files/Settings.h"
#include "engine/input/Input.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/LastingFolder.h"
#include "engine/scene/Group.h"
#include "framework/events/Screens.h"
#include "gallery/UnfinishPicQuiklyStartComp.h"
#include "pets/PetClothes.h"
#include "pets/PetFigure.h"
#include "tests/play/GoHome.h"

using namespace vessa;

namespace {

struct Screen {
  Vec2Int size;
  const char* language = "en";
};

// Shows the gallery on the player's second day, when the pet has moved into its corner.
class GalleryPet : public testing::TestWithParam<Screen>, public Tracked {
public:
  GalleryPet()
  {
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    player.Wait(1);
    now += 86500;
    player.Restart();
    GoHome(player);
    DataHelper::PlayerHandle_ClickPetBtn();
    player.Wait(2);
  }

  // Returns the pet's object, or null if the pet is hidden or transparent.
  SceneObject* FindVisiblePet()
  {
    SceneObject* const root = player.App().Find("PetEntranceWindow/skeletalRoot");
    const bool isVisible = root && root->IsActiveInTree() && root->Get<Group>()->GetAlpha() > 0.02f &&
                           !root->GetAllBelow<PetFigure>().empty();
    return isVisible ? root : nullptr;
  }
  void OnFrame()
  {
    const SceneObject* const pet = FindVisiblePet();
    if (pet && m_lastPlace) {
      EXPECT_EQ(Vec2(pet->GetWorldPosition()), *m_lastPlace) << "it moves while it is seen";
    }
    m_lastPlace = pet ? std::optional(Vec2(pet->GetWorldPosition())) : std::nullopt;
  }

  const LastingFolder folder;
  double now = DateTime(2026, 3, 2, 15, 0, 0).ToUnixSeconds();
  Player player{{.dataFolder = folder.path, .size = GetParam().size}, [this] {
                  Clock::SetDeviceTime(now, 0);
                  Settings::Set("language", GetParam().language);
                }};

private:
  std::optional<Vec2> m_lastPlace;
};

}  // namespace

TEST_P(GalleryPet, BubbleTextsFitAndTouchesBesideThePetPassThrough)
{
  ASSERT_TRUE(FindVisiblePet());
  SceneObject& window = *player.App().Find("PetEntranceWindow");
  std::vector<Rect> own;
  for (const char* const part : {"btnSkeletal", "goClothBubble"})
    own.push_back(PlaceOnScreen(*window.Find(std::string("goShow/") + part)));
  EXPECT_FALSE(own[0].Overlaps(own[1]));
  EXPECT_FALSE(own[0].Overlaps(PlaceOnScreen(*player.App().Find("GameMainWindow/item_Mine"))));
  for (const SinglePetClothData& cloth : DataHelper::GetPetClothes()) {
    window.Find("goShow/goClothBubble/t2dBubble")
        ->Get<Text>()
        ->SetText(DataHelper::GetLocalizationText(cloth.row->Tips));
    player.Wait(0.1f);
    for (const std::string& fault : CheckTexts(window))
      ADD_FAILURE() << fault;
  }
  int touches = 0;
  for (float x = 10; x < Application::GetScreenSize().x; x += 20) {
    for (float y = 200; y < 900; y += 20) {
      const bool isOnPet = own[0].Contains({x, y}) || own[1].Contains({x, y});
      const SceneObject* const touched = Input::FindTouched({x, y});
      const bool isTaken = touched && touched->GetAbove<BaseWindow>() == window.Get<BaseWindow>();
      EXPECT_TRUE(isOnPet || !isTaken) << x << " " << y;
      touches += isTaken;
    }
  }
  EXPECT_GT(touches, 40);
}

// The pet hides while the list moves. It must never be visible while its position changes, and must come back
// soon afterwards.
TEST_P(GalleryPet, IsHiddenWhileItChangesItsPlace)
{
  ASSERT_TRUE(FindVisiblePet());
  const Vec2 home = Vec2(FindVisiblePet()->GetWorldPosition());
  Application::onDeviceFrame.Subscribe(this, &GalleryPet::OnFrame);
  const Vec2 screen = Application::GetScreenSize();
  const int runs = std::getenv("FULL_TESTS") ? 100 : 8;
  for (int seed = 1; seed <= runs && !HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    Random::Seed(seed);
    for (int i = 0; i < 12; ++i) {
      switch (Random::Range(0, 6)) {
        case 0:
          player.App().Tap("GameMainWindow/item_Mine");
          player.Wait(Random::Range(0.0f, 0.6f));
          player.App().Tap("GameMainWindow/item_Gallery");
          break;
        case 1:
          player.App().Tap("PetEntranceWindow/btnSkeletal");
          break;
        case 2:
          player.App().SetPaused(true);
          player.App().SetPaused(false);
          break;
        default: {
          const float y = Random::Range(500.0f, 1300.0f);
          player.App().Drag({screen.x / 3, y}, {screen.x / 3, y + Random::Range(-400.0f, 400.0f)},
                            Random::Range(0.05f, 0.5f));
        }
      }
      player.Wait(Random::Range(0.0f, 1.0f));
    }
    GoHome(player);
    ASSERT_TRUE(player.WaitFor([] { return !UIManager::Instance()->IsWindowShown("PetClothingWindow"); }));
    player.Wait(7.5f);  // time for the list to stop, 5 seconds of waiting and the pet's fade-in
    ASSERT_TRUE(FindVisiblePet());
    EXPECT_EQ(Vec2(FindVisiblePet()->GetWorldPosition()), home);
    EXPECT_EQ(FindVisiblePet()->Get<Group>()->GetAlpha(), 1);
  }
}

// While the list moves, half of the pet stands beside the game's screen, where wide windows show it.
TEST_P(GalleryPet, ComesBackAfterAClickBesideTheScreen)
{
  ASSERT_TRUE(FindVisiblePet());
  const Vec2 home = Vec2(FindVisiblePet()->GetWorldPosition());
  const Vec2 beside{Application::GetScreenSize().x + 30,
                    Player::MiddleOf(*player.App().Find("PetEntranceWindow/btnSkeletal")).y};
  for (const bool clicks : {false, true}) {
    player.App().Drag({300, 900}, {300, 700}, 0.3f);
    player.Wait(1);
    for (int i = 0; clicks && i < 2; ++i)
      player.App().Tap(beside);
    player.Wait(1);
    ASSERT_TRUE(FindVisiblePet());
    EXPECT_EQ(Vec2(FindVisiblePet()->GetWorldPosition()) == home, clicks);
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown("PetClothingWindow"));
  }
}

TEST_P(GalleryPet, MovesAsideIfItWouldCoverATitle)
{
  ASSERT_TRUE(FindVisiblePet());
  const Vec2 home = Vec2(FindVisiblePet()->GetWorldPosition());
  const auto corners = player.App().Find("PetEntranceWindow/btnSkeletal")->GetWorldCorners();
  SceneObject& title = player.App().Find("GameMainWindow")->AddChild("title");
  title.SetSize({400, 60});
  title.SetWorldPosition(corners[1] + Vec3(20, -60));
  Text& text = title.Add<Text>();
  text.SetAlign(Align::MiddleLeft);
  for (const auto& [words, isHidden] : {std::pair("Treasures of the sea", true), {"Eggs", false}}) {
    text.SetText(words);
    player.App().Drag({300, 900}, {300, 700}, 0.3f);
    player.App().Drag({300, 700}, {300, 900}, 0.3f);
    player.Wait(8);
    ASSERT_TRUE(FindVisiblePet());
    EXPECT_EQ(Vec2(FindVisiblePet()->GetWorldPosition()) != home, isHidden) << words;
  }
  text.SetText("Treasures of the sea");
  UIBridge::onFeaturePlacesChanged.Raise();  // happens, for example, when a card is added at midnight
  player.Wait(8);
  ASSERT_TRUE(FindVisiblePet());
  EXPECT_NE(Vec2(FindVisiblePet()->GetWorldPosition()), home);
}

// At the start, a card above the pet offers to continue the last picture. As long as the card is visible, the
// pet's speech bubble stays hidden.
TEST_P(GalleryPet, HidesItsSpeechBubbleForTheQuickStartCard)
{
  const auto speaks = [&] { return player.App().Find("PetEntranceWindow/goClothBubble")->IsActive(); };
  ASSERT_TRUE(FindVisiblePet());
  ASSERT_TRUE(speaks());
  player.Wait(12);
  EXPECT_FALSE(speaks());  // the bubble disappears after a while, since it covers a part of the list
  PlayerDataProxy::Get()->SavePicByDataRecover("cottage", false, 0.5f, "");
  GamePrefs::SetString(GamePrefsKey::lastLoginEnterPicName, "cottage");
  player.Restart();
  player.Wait(7);
  GoHome(player);  // closes the check-in, which covers the card
  Application::onDeviceFrame.Subscribe(this, &GalleryPet::OnFrame);
  SceneObject& card = *player.App().Find("GameMainWindow/quickStart");
  ASSERT_TRUE(card.IsActiveInTree() && FindVisiblePet());
  EXPECT_FALSE(speaks());
  UIManager::Instance()->DestroyWindow("PetEntranceWindow");
  UIManager::Instance()->ShowWindow("PetEntranceWindow");  // the pet's window can open after the card
  player.Wait(0.5f);
  EXPECT_FALSE(speaks());
  const SceneObject& corner = *player.App().Find("PetEntranceWindow/goShow");
  const Rect place = PlaceOnScreen(*card.Find("content"));
  EXPECT_EQ(place.Max().x, Application::GetScreenSize().x);
  for (const char* const part : {"btnSkeletal", "goClothBubble"})
    EXPECT_FALSE(place.Overlaps(PlaceOnScreen(*corner.Find(part)))) << part;
  for (const std::string& fault : CheckTexts(card))
    ADD_FAILURE() << fault;
  constexpr float gap = 20;  // between the card and the edge of the screen
  for (float x = place.x + 10; x < place.Max().x - gap; x += 20) {
    for (float y = place.y + 10; y < place.Max().y; y += 20)
      EXPECT_EQ(Input::FindTouched({x, y})->GetAbove<UnfinishPicQuiklyStartComp>(),
                card.Get<UnfinishPicQuiklyStartComp>())
          << x << " " << y;
  }
  player.Wait(7);
  EXPECT_FALSE(card.IsActiveInTree());
  EXPECT_TRUE(FindVisiblePet() && speaks());
}

INSTANTIATE_TEST_SUITE_P(, GalleryPet,
                         testing::Values(Screen{{1080, 1920}, "de"}, Screen{{1080, 2400}, "de"},
                                         Screen{{1536, 2048}, "de"}),
                         [](const auto& screen) {
                           return std::to_string(screen.param.size.x) + "x" +
                                  std::to_string(screen.param.size.y);
                         });
