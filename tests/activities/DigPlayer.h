#pragma once

#include "activities/common/ActivityKinds.h"
#include "activities/common/TokenTaskRow.h"
#include "activities/dig/DigKinds.h"
#include "activities/dig/OrderTargetListComp.h"
#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "framework/tools/ZephTools.h"
#include "net/NetDataHelper.h"
#include "tests/play/Player.h"
#include "ui/guides/ButtonGuide.h"

namespace vessa {

// Plays a digging game by touches. For other types of events, only the general functions such as Begin() and
// Open() work.
class DigPlayer : public Player {
public:
  explicit DigPlayer(CommonActivityType type, PlayerOptions options = {}, std::function<void()> prepare = {})
      : Player(std::move(options), std::move(prepare)), m_type(type)
  {
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  }

  dig::DigGame* Find() const { return static_cast<dig::DigGame*>(ActivityKinds::Find(m_type)); }
  dig::DigGame& Game() const { return *Find(); }
  std::string GetWindowName() const { return ActivityKinds::GetKind(m_type)->window; }
  // Closes all windows above the main window. Returns false if that fails.
  bool GoHome()
  {
    for (int i = 0; i < 30; ++i) {
      const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
      if (top && top->GetClass().name == "GameMainWindow")
        return true;
      if (!App().Tap("GetPictureRewardWindow/closeBtn"))
        App().SendKey("Escape");
      Wait(1);
    }
    return false;
  }
  // Starts the event on any date, with the developers' option "Activity". Marks the guides as seen.
  void Begin()
  {
    EXPECT_EQ(DebugOptions::Do("Activity " + ZephTools::GetEnumName(m_type)), "");
    ASSERT_TRUE(WaitFor([this] { return ActivityKinds::Find(m_type) != nullptr; }, 100));
    ButtonGuide::MarkSeen("Guide_Activity_Dig_1");
    ButtonGuide::MarkSeen("Guide_Activity_SeasonDig_1");
  }
  void Open()
  {
    ActivityKinds::Open(m_type);
    ASSERT_TRUE(WaitForWindow(GetWindowName()));
  }

  SceneObject* FindBlock(MyVector2Int cell) const
  {
    return Application::Current()->Find(Format("{0}/block_{1}_{2}", GetWindowName(), cell.x, cell.y));
  }
  std::vector<MyVector2Int> GetCells() const
  {
    std::vector<MyVector2Int> cells;
    const MyVector2Int size = Game().GetBoard().size;
    for (int i = 0; i < size.x * size.y; ++i) {
      if (const MyVector2Int cell{i % size.x, i / size.x}; !Game().IsBroken(cell))
        cells.push_back(cell);
    }
    return cells;
  }
  // Checks that the window shows exactly the saved state: blocks, tokens and found things.
  void ExpectInStep()
  {
    const dig::DigBoard& board = Game().GetBoard();
    for (int x = 0; x < 8; ++x) {
      for (int y = 0; y < 8; ++y)
        EXPECT_EQ(FindBlock({x, y}) != nullptr, board.Has({x, y}) && !Game().IsBroken({x, y}))
            << x << " " << y;
    }
    const SceneObject& window = *App().Find(GetWindowName());
    EXPECT_EQ(window.Find("propCount")->Get<Text>()->GetText(), std::to_string(Game().GetSave().token));
    const auto things = window.GetAllBelow<dig::TargetListItem>();
    ASSERT_EQ(things.size(), board.things.size());
    for (std::size_t i = 0; i < things.size(); ++i)
      EXPECT_EQ(things[i]->GetIcon().IsActive(), Game().IsFound(board.things[i])) << i;
    EXPECT_EQ(window.Find("flights")->GetChildren().size(), 0u);
  }

  // Waits until the next reward starts flying to its counter, and returns the position where it starts.
  Vec2 WaitForFlight()
  {
    const SceneObject* flying = nullptr;
    EXPECT_TRUE(WaitFor([&] {
      const SceneObject* const icons = App().Find("CommonRewardAnimWindow/rewardItemRoot");
      for (std::size_t i = 0; icons && i < icons->GetChildren().size(); ++i) {
        if (icons->GetChildren()[i]->IsActiveInTree())
          flying = icons->GetChildren()[i].get();
      }
      return flying;
    }));
    return flying ? MiddleOf(*flying) : Vec2();
  }

  // Breaks blocks until no token is left, the game is over or the given level is reached.
  void Dig(int lastLevel = 1000)
  {
    while (Game().GetSave().token > 0 && !Game().IsOver() && Game().GetLevel() < lastLevel &&
           !testing::Test::HasFailure()) {
      const int level = Game().GetLevel();
      const PromisedRewards reward = Game().GetBoard().reward;
      const auto cells = GetCells();
      Touch(GetWindowName() + Format("/block_{0}_{1}", cells[0].x, cells[0].y));
      if (Game().GetLevel() != level)
        TakePresent(reward);
    }
    Wait(2);
  }
  void TakePresent(const PromisedRewards& reward)
  {
    ASSERT_TRUE(WaitForWindow("GetRewardWindow"));
    Wait(1.5f);
    Touch("GetRewardWindow/btnConfirm");
    if (!reward.pictures.empty()) {
      ASSERT_TRUE(WaitForWindow("GetPictureRewardWindow"));
      EXPECT_TRUE(DataHelper::IsPicInBonusList(reward.pictures[0])) << reward.pictures[0];
      Wait(1);
      Touch("GetPictureRewardWindow/closeBtn");
    }
    ASSERT_TRUE(WaitFor([this] {
      const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
      return top && top->GetClass().name == GetWindowName();
    }));
    Wait(0.5f);
  }

  // Returns a gallery picture that the player hasn't started and that opens without a video. Leaves out
  // collections and jigsaws, since their finish screens differ. Returns "" if there is none.
  static std::string FindNewPicture()
  {
    for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
      if (!DataHelper::IsPictureHasPainted(name) && DataHelper::GetPicUnlokData(name, {}) &&
          !NetDataHelper::GetPicFeaturePicInfo(name) && !DataHelper::IsJigsawPic(name))
        return name;
    }
    return "";
  }
  // Opens a picture as a link does, whatever window is open.
  static void OpenPictureByLink()
  {
    UIBridge::onPictureItemClick.Raise(
        {.picName = FindNewPicture(), .extraData = std::make_shared<NormalPicClickExtraData>()});
  }
  // Finishes a new picture from the gallery, either by touching each area or with the developers' option
  // "AutoPaintAll".
  void FinishPicture(bool byTouches)
  {
    {
      const PopUpPause pause;  // a late pop-up would cover the list
      ASSERT_TRUE(GoHome());
      OpenPicture(FindNewPicture());
    }
    Wait(1);
    for (const char* const question : {"Panel_UseVideoTokenTip_First", "Panel_UseVideoTokenTip_New"}) {
      if (UIManager::Instance()->IsWindowShown(question))
        Touch(std::string(question) + "/okBtn");  // pays for a locked picture with a video token
    }
    FinishOpenPicture(byTouches);
  }
  void FinishOpenPicture(bool byTouches)
  {
    ASSERT_TRUE(WaitForWindow("Panel_PaintView"));
    Wait(1);
    if (byTouches)
      PaintAll();
    else
      EXPECT_EQ(DebugOptions::Do("AutoPaintAll"), "");
    ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
    ASSERT_TRUE(
        WaitFor([this] { return App().Find("Panel_PaintFinish/btn_continue")->IsActiveInTree(); }, 90));
    Touch("Panel_PaintFinish/btn_continue");
    ASSERT_TRUE(WaitForWindow("GameMainWindow"));
    Wait(3);
    EXPECT_TRUE(GoHome());
  }

private:
  const CommonActivityType m_type;
};

}  // namespace vessa
