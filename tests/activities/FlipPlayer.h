#pragma once

#include "activities/cards/FlipCardActivityProxy.h"
#include "activities/cards/Panel_ActvityFlipDetailView.h"
#include "activities/cards/Panel_CardView.h"
#include "support/TimedGuides.h"
#include "tests/activities/DigPlayer.h"

namespace vessa {

// Plays the flip card event by touches.
class FlipPlayer : public DigPlayer {
public:
  static constexpr char window[] = "Panel_ActvityFlipDetailView";

  explicit FlipPlayer(PlayerOptions options = {}, std::function<void()> prepare = {})
      : DigPlayer(CommonActivityType::dig, std::move(options), std::move(prepare))
  {
    for (const TimedGuides::Guide& guide : TimedGuides::GetAll())
      TimedGuides::MarkSeen(guide.key);
  }

  static FlipCardActivityProxy& Proxy() { return *FlipCardActivityProxy::Get(); }
  static FlipCardActivityData& Cards() { return *Proxy().EditRunningActivity(); }
  void Begin()
  {
    EXPECT_EQ(DebugOptions::Do("FlipCards"), "");
    ASSERT_TRUE(WaitFor([] { return Proxy().GetRunningActivity() != nullptr; }, 100));
  }
  void Open()
  {
    ASSERT_TRUE(Panel_ActvityFlipDetailView::Enter(Cards().id));
    ASSERT_TRUE(WaitForWindow(window));
  }
  PlayingCard& GetCard(int index)
  {
    return App().Find(window)->Find("picListComp")->Get<CardBoard>()->GetCard(index);
  }
  void TouchCard(int index) { App().Tap(MiddleOf(GetCard(index).GetObject())); }

  // Turns the card if necessary, finishes its picture and returns to the event's window.
  void PaintCard(int index)
  {
    SCOPED_TRACE("card " + std::to_string(index));
    const bool isHidden = !GetCard(index).IsFaceUp();
    TouchCard(index);
    if (isHidden) {
      ASSERT_TRUE(WaitForWindow("Panel_CardView"));
      Wait(2);
      Touch("Panel_CardView/btn");
    }
    PaintOpened();
  }
  void PaintOpened()
  {
    ASSERT_TRUE(WaitForWindow("Panel_PaintView"));
    Wait(1);
    EXPECT_EQ(DebugOptions::Do("AutoPaintAll"), "");
    ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
    ASSERT_TRUE(
        WaitFor([this] { return App().Find("Panel_PaintFinish/btn_continue")->IsActiveInTree(); }, 90));
    Touch("Panel_PaintFinish/btn_continue");
    ASSERT_TRUE(WaitForWindow(window));
    Wait(2);
  }

  // Checks that the window shows exactly the saved state: cards, pictures and number of tokens.
  void ExpectInStep(const FlipCardActivityData& cards)
  {
    const SceneObject& shown = *App().Find(window);
    ASSERT_EQ(shown.Find("picListComp")->Get<CardBoard>()->GetCount(), int(cards.containPicNameArray.size()));
    for (int i = 0; i < int(cards.containPicNameArray.size()); ++i) {
      const FlipCardActivityPicData& data = cards.containPicNameArray[std::size_t(i)];
      EXPECT_EQ(GetCard(i).IsFaceUp(), data.haveFlip) << i;
      EXPECT_EQ(GetCard(i).GetObject().Find("front")->IsActive(), data.haveFlip) << i;
      EXPECT_TRUE(GetCard(i).GetObject().IsActive()) << i;
      EXPECT_EQ(GetCard(i).GetPicName(), data.haveFlip ? data.picName : "") << i;
    }
    for (const FlipTokenText* const text : shown.GetAllBelow<FlipTokenText>()) {
      if (text->GetObject().IsActiveInTree()) {
        EXPECT_EQ(text->GetObject().Get<Text>()->GetText(),
                  "Cards to turn: " + std::to_string(cards.tokenCount));
      }
    }
  }
};

}  // namespace vessa
