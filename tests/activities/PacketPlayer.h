#pragma once

#include "activities/cards/CardBoard.h"
#include "activities/cards/SeasonFlipGame.h"
#include "tests/activities/DigPlayer.h"

namespace vessa {

// Plays the garden's seed packets by touches: a card game with nine cards in each round.
struct PacketPlayer : DigPlayer {
  explicit PacketPlayer(PlayerOptions options = {}, std::function<void()> prepare = {})
      : DigPlayer(CommonActivityType::season_flip, std::move(options), std::move(prepare))
  {
  }

  static ActivityMemoryData_SeasonFlip* FindPackets()
  {
    return ActivityKinds::Find<ActivityMemoryData_SeasonFlip>();
  }
  void BeginPackets()
  {
    ASSERT_TRUE(GoHome());
    EXPECT_EQ(DebugOptions::Do("Activity season_flip"), "");
    ASSERT_TRUE(WaitFor([] { return FindPackets() != nullptr; }, 100));
  }
  // Opens the window with the given number of tokens, and closes the guide if it appears.
  void OpenWith(int tokens)
  {
    FindPackets()->save.token = tokens;
    FindPackets()->Store();
    Open();
    Wait(0.5f);
    if (UIManager::Instance()->IsWindowShown("ButtonGuide"))
      App().Tap(Vec2(20, 20));
    Wait(1);
  }
  CardBoard& GetBoard() { return *App().Find(GetWindowName())->GetAllBelow<CardBoard>().at(0); }
  Vec2 PlaceOfCard(int place) { return MiddleOf(GetBoard().GetCard(place).GetObject()); }

  // Checks that the window shows the saved state: tokens, turned cards, rewards and buttons.
  void ExpectPacketsInStep()
  {
    const SceneObject& window = *App().Find(GetWindowName());
    const ActivityMemoryData_SeasonFlip& game = *FindPackets();
    EXPECT_EQ(window.Find("propCount")->Get<Text>()->GetText(), std::to_string(game.save.token));
    for (int place = 0; place < game.cards; ++place) {
      const LevelReward_SeasonFlip* const reward = game.GetTurned(place);
      const PlayingCard& card = GetBoard().GetCard(place);
      EXPECT_EQ(card.IsFaceUp(), reward != nullptr) << place;
      EXPECT_EQ(card.GetObject().Find("front")->IsActive(), reward != nullptr) << place;
      if (!reward)
        continue;
      const std::string& count = card.GetObject().Find("t2dNum")->Get<Text>()->GetText();
      EXPECT_EQ(reward->IsPicture() ? card.GetPicName() : count,
                reward->IsPicture() ? reward->para_str : std::to_string(reward->para_int));
    }
    EXPECT_EQ(window.Find("obj_bottom_getPic")->IsActive(), game.CheckIfCanAddChapter());
    EXPECT_EQ(window.Find("obj_bottom_endless")->IsActive(),
              game.IsEndlessChapter() || (!game.CheckIfCanAddChapter() && !game.IsPictureHidden()));
  }
};

}  // namespace vessa
