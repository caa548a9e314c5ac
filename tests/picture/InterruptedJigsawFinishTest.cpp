#include <cstdlib>

#include "account/PlayerLoginProxy.h"
#include "activities/cards/FlipCardActivityProxy.h"
#include "data/GlobalData.h"
#include "data/PlayerDataProxy.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "phone/CloudAccount.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

// A signed-in player with the flip card event, which counts finished pictures.
struct PlayerRun : PictureGame {
  explicit PlayerRun(const LastingFolder& folder)
      : PlayerRun(std::make_unique<Application>(GetOptions(folder)), folder)
  {
  }

  // Finishes all pieces of a jigsaw except the last one, and signs in.
  void Prepare()
  {
    ScreenOpeners::ChangeGalleryClass(29, true);
    ASSERT_TRUE(app.StepUntil([] { return GetJigsaw() != nullptr; }));
    for (const PicDataPtr& piece : GetJigsaw()->GetPicList()) {
      if (piece->GetPicNameID() != GetLastPiece())
        PlayerDataProxy::Get()->SaveFinishedPicBySync(piece->GetPicNameID(), "300");
    }
    DataHelper::PlayerLogin(LoginType::Google);
    ASSERT_TRUE(app.StepUntil([] { return DataHelper::IsPlayerLogined(); }));
    Expect(false);
  }
  void Expect(bool isFinished) const
  {
    const std::string piece = GetLastPiece();
    EXPECT_EQ(DataHelper::IsPictureHasFinished(piece), isFinished);
    EXPECT_EQ(DataHelper::IsPicHaveFinished(piece), isFinished);
    EXPECT_EQ(DataHelper::IsJigsawGroupAllFinish(piece), isFinished);
    const auto cards = GetCards().GetRunningActivity();
    ASSERT_TRUE(cards);
    EXPECT_EQ(cards->finishedPicCount, isFinished ? 1 : 0);
    EXPECT_EQ(cards->FindTask(FlipCardTaskTypeEnum::FinishOnePic)->taskState,
              isFinished ? FlipCardTaskState::FinishedWithoutClaim : FlipCardTaskState::NotFinish);
  }
  void ExpectInAccount(const LastingFolder& folder) const
  {
    EXPECT_TRUE(app.StepUntil(
        [&] {
          JsonValue works;
          CloudAccount(GetAccounts(folder) + "/player").Read("users.picList", works);
          return works.Has(GetLastPiece());
        },
        60));
  }

  static std::string GetLastPiece() { return GetJigsaw()->GetPicList().back()->GetPicNameID(); }

private:
  explicit PlayerRun(std::unique_ptr<Application> run, const LastingFolder& folder)
      : PictureGame((SetUp(folder), *run)), m_run(std::move(run))
  {
    EXPECT_TRUE(WaitForWindow("GameMainWindow"));
    GlobalData::activeDayCount = 6;  // the flip card event needs several days of play
    GetCards().TotalCheck();
    EXPECT_TRUE(app.StepUntil([] { return GetCards().GetRunningActivity() != nullptr; }, 60));
  }
  static RunOptions GetOptions(const LastingFolder& folder) { return {.dataFolder = folder.path}; }
  static std::string GetAccounts(const LastingFolder& folder) { return folder.path + "/accounts"; }
  static void SetUp(const LastingFolder& folder)
  {
    Settings::Set("cloud-folder", GetAccounts(folder));
    Settings::Set("account", "player");
  }
  static std::shared_ptr<JigsawPictureGroup> GetJigsaw()
  {
    return DataHelper::GetJigsawPictureByJigsawId("treetop-jigsaw");
  }
  static FlipCardActivityProxy& GetCards() { return *FlipCardActivityProxy::Get(); }

  std::unique_ptr<Application> m_run;
};

// Finishes the last piece, steps the given number of frames and interrupts the game as `call` says. Returns
// false if the finish screen was already shown, so later frames need no test.
bool FinishMeanwhile(const LastingFolder& folder, Call call, int frames)
{
  PlayerRun player(folder);
  player.Finish(PlayerRun::GetLastPiece());
  for (int i = 0; i < frames; ++i)
    player.app.Step();
  const bool isEarly = !UIManager::Instance()->IsWindowShown("Panel_PaintFinish");
  if (call == Call::Pause)
    player.app.SetPaused(true);
  else if (call == Call::LostFocus)
    player.app.SendFocus(false);
  else
    player.app.RequestQuit();
  player.app.Step();
  player.Expect(true);
  return isEarly;
}

}  // namespace

struct InterruptedJigsawFinish : testing::TestWithParam<Call> {};

// After an interruption between the last touch and the finish screen, the picture must still count as
// finished everywhere: in the lists, in its jigsaw, in the card event and in the account.
TEST_P(InterruptedJigsawFinish, CountsInListsEventAndAccount)
{
  const LastingFolder before;
  PlayerRun(before).Prepare();
  const int step = std::getenv("FULL_TESTS") ? 1 : 20;
  bool isEarly = true;
  for (int frames = 0; isEarly && !HasFailure(); frames += step) {
    SCOPED_TRACE(frames);
    const LastingFolder folder(before.path);
    isEarly = FinishMeanwhile(folder, GetParam(), frames);
    const PlayerRun next(folder);
    next.Expect(true);
    next.ExpectInAccount(folder);
  }
}

INSTANTIATE_TEST_SUITE_P(, InterruptedJigsawFinish,
                         testing::Values(Call::Pause, Call::LostFocus, Call::Quit));
