#include <cerrno>
#include <cmath>
#include <random>

#include "data/PathDefine.h"
#include "data/UIConfigHelper.h"
#include "engine/files/Files.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Scenes.h"
#include "engine/video/VideoReader.h"
#include "phone/LocalPhone.h"
#include "picture/EndingFrameHelper.h"
#include "picture/PaintPlaybackController.h"
#include "tests/ads/UseToken.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

struct ReplayVideo : PictureRun {
  ReplayVideo() : PictureRun({.drawing = Drawing::Headless, .pixelScale = 0.25f})
  {
    EXPECT_TRUE(WaitForWindow("GameMainWindow"));
    EXPECT_TRUE(app.StepUntil([] { return !EndingFrameHelper::Instance()->IsNeedLoadEndingFrame(); }));
  }

  void FinishPicture(const std::string& picture)
  {
    Finish(picture);
    ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
    app.Tap("finishPicPanel/btn");
    ASSERT_TRUE(app.StepUntil([&] { return app.Find("btn_share")->IsActiveInTree(); }, 60));
  }
  void AskForFilm()
  {
    if (!UIManager::Instance()->IsWindowShown("Panel_ShareAndSaveView")) {
      EXPECT_TRUE(app.Tap("btn_share"));
    }
    ASSERT_TRUE(WaitForWindow("Panel_ShareAndSaveView"));
    EXPECT_TRUE(app.Tap("Panel_ShareAndSaveView/btn_video"));
  }
  // Closes the message about a full disk, which covers all other windows. Returns whether it was shown.
  bool CloseFullDiskTip()
  {
    if (!UIManager::Instance()->IsWindowShown("Panel_DiskFullErrorTip"))
      return false;
    app.SendKey("Escape");
    StepFor(app, 1);
    return true;
  }
  bool IsMaking() const { return app.Find("videoCreateComp")->IsActiveInTree(); }
  static std::string PathOf(const std::string& picture)
  {
    return PathDefine::GetVideoCachePath(picture + ".mp4");
  }
  static bool HasFilm(const std::string& picture) { return ScreenOpeners::IsVideoExist(picture); }

  // Returns all frames of the film with their times in seconds.
  std::vector<std::pair<double, Pixels>> Read(const std::string& path)
  {
    VideoReader& reader = Scenes::Current().AddChild("film").Add<VideoReader>();
    reader.Prepare(path);
    reader.Play();
    std::vector<std::pair<double, Pixels>> pictures;
    std::shared_ptr<Texture> last;
    EXPECT_TRUE(app.StepUntil(
        [&] {
          if (reader.GetTexture() && reader.GetTexture() != last) {
            last = reader.GetTexture();
            pictures.push_back({reader.GetPosition(), *last->GetPixels()});
          }
          CatchUpWithWorkers();  // waits for background threads, since the film would skip late frames
          return !reader.IsPlaying();
        },
        60));
    return pictures;
  }
};

struct StoppedReplayVideo : ReplayVideo, testing::WithParamInterface<int> {};
struct UnfinishedReplayVideo : ReplayVideo, testing::WithParamInterface<bool> {};

// Returns the average difference of the colour values, from 0 to 255.
float Difference(const Pixels& one, const Pixels& other)
{
  const Pixels same = Resize(other, one.width, one.height);
  double sum = 0;
  for (std::size_t i = 0; i < one.bytes.size(); i += 4) {
    for (int channel = 0; channel < 3; ++channel)
      sum += std::abs(one.bytes[i + channel] - same.bytes[i + channel]);
  }
  return float(sum / (one.bytes.size() / 4 * 3));
}

}  // namespace

TEST_F(ReplayVideo, ShowsThePaintingStepByStep)
{
  // "./test full" uses pictures with few and with many rooms, and a wallpaper.
  const std::vector<std::string> pictures =
      std::getenv("FULL_TESTS")
          ? std::vector<std::string>{"window-jigsaw-2", "window-gold", "mandala-12", FindWallpaper()}
          : std::vector<std::string>{"cottage"};
  for (const std::string& picture : pictures) {
    SCOPED_TRACE(picture);
    if (!DataHelper::GetGenericPicData(picture))
      FindPicture([&](const std::string& name) { return name == picture; });
    FinishPicture(picture);
    const int rooms = PaintPlaybackHelper::CountRooms();
    AskForFilm();
    ASSERT_TRUE(app.StepUntil([] { return Files::List("_VFCache").size() > 5; }));
    PaintPlaybackHelper::PlayToEnd();  // must have no effect, since a film's replay can't be skipped
    ASSERT_TRUE(app.StepUntil([&] { return HasFilm(picture); }, 60));
    const std::string file = Files::Read(PathOf(picture));
    EXPECT_LT(file.size(), 3u << 20);
    EXPECT_LT(file.find("moov"), file.find("mdat")) << "it can play while it is loaded";

    const auto film = Read(PathOf(picture));
    const auto painting = DecodeImage(Files::Read(PathDefine::GetPicTexturePath(
        picture, PicTextureType::Paint_High, ToAspect(DataHelper::IsWallpaperPic(picture)))));
    const std::size_t steps = (rooms + 1) / 2;
    ASSERT_EQ(film.size(), 2 + steps + 50);
    EXPECT_LT(Difference(film[0].second, *painting), 3);
    EXPECT_GT(Difference(film[1].second, *painting), 20) << "then it is empty";
    EXPECT_LT(Difference(film[1 + steps].second, *painting), 3);
    EXPECT_NEAR(film[2 + steps].first - film[1 + steps].first, 1.4 + 1 / 30.0, 0.03) << "it rests";
    EXPECT_NEAR(film.back().second.At(5, 5)[0], 0xfa, 4) << "the end is light";
    app.SendKey("Escape");
    StepFor(app, 1);
    app.SendKey("Escape");
    ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  }
}

TEST_F(ReplayVideo, IsReusedUntilThePaintingOrWatermarkChanges)
{
  FinishPicture("cottage");
  AskForFilm();
  ASSERT_TRUE(app.StepUntil([&] { return HasFilm("cottage"); }, 60));
  ASSERT_TRUE(app.StepUntil([&] { return !IsMaking(); }));
  StepFor(app, 1);
  EXPECT_TRUE(Files::List("_VFCache").empty());
  AskForFilm();
  EXPECT_FALSE(IsMaking()) << "it is there";
  StepFor(app, 1);

  UIConfigHelper::SetVipRemoveWatermarkSwitch(false);
  EXPECT_FALSE(HasFilm("cottage"));
  UIConfigHelper::SetVipRemoveWatermarkSwitch(true);
  EXPECT_TRUE(HasFilm("cottage"));
  app.SendKey("Escape");
  StepFor(app, 1);
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  DataHelper::DeletePicSaveData("cottage", true);
  Files::WaitForAll();
  EXPECT_FALSE(HasFilm("cottage"));
}

// The film would keep the watermark that the player has paid to remove.
TEST_F(ReplayVideo, SellsNoRemovalOfItsWatermarkMeanwhile)
{
  UIConfigHelper::SetVipRemoveWatermarkSwitch(false);
  FinishPicture("cottage");
  DataHelper::AddPropCount(1, PropType::VideoToken, PropChangedReason::Editor);
  AskForFilm();
  StepFor(app, 0.5f);
  app.Tap("Panel_ShareAndSaveView/waterMarkPanel/btn");
  EXPECT_FALSE(UseTokenIfAsked(app));
  ASSERT_TRUE(app.StepUntil([&] { return !IsMaking(); }, 60));
  StepFor(app, 4);  // time for the sharing to end
  EXPECT_TRUE(app.Tap("Panel_ShareAndSaveView/waterMarkPanel/btn"));
  UseToken(app);
  EXPECT_FALSE(HasFilm("cottage")) << "the next one has no watermark";
}

// The game must be able to end while the film's frames are drawn (false) and while the phone joins them
// (true). It ends when the test returns.
TEST_P(UnfinishedReplayVideo, AllowsTheGameToQuit)
{
  FinishPicture("cottage");
  AskForFilm();
  ASSERT_TRUE(app.StepUntil([] { return Files::List("_VFCache").size() > 5; }));
  const auto isJoined = [&] { return !app.Find("videoCreateComp/closeBtn")->IsActiveInTree(); };
  ASSERT_TRUE(!GetParam() || app.StepUntil(isJoined, 60));
  EXPECT_TRUE(IsMaking());
  EXPECT_FALSE(HasFilm("cottage"));
}

INSTANTIATE_TEST_SUITE_P(, UnfinishedReplayVideo, testing::Bool());

// Stops films at random moments by button, back key, pause, a full disk or a phone that doesn't answer. No
// partial files may remain.
TEST_P(StoppedReplayVideo, LeavesNoPartialFiles)
{
  FinishPicture("cottage");
  std::mt19937 random(GetParam());
  const int times = std::getenv("FULL_TESTS") ? 50 : 2;
  for (int i = 0; i < times; ++i) {
    SCOPED_TRACE(i);
    const bool isSilent = random() % 5 == 0, isFull = random() % 4 == 0;
    LocalPhone::Current()->SetAnswer("GenerateVideoEngine",
                                     isSilent ? PhoneAnswer::Never : PhoneAnswer::Finished);
    if (isFull)
      Files::SetFault(
          [](Files::Step, const std::string& file) { return file.ends_with(".mp4") ? ENOSPC : 0; });
    AskForFilm();
    StepFor(app, float(random() % 250) / 100);
    app.SendKey("Escape");  // the back key must have no effect while the film is made
    app.Step();
    app.SetPaused(true);
    app.Step();
    app.SetPaused(false);
    app.Step();
    EXPECT_TRUE(UIManager::Instance()->IsWindowShown("Panel_ShareAndSaveView") || !IsMaking());
    // Joining the frames on the phone can't be stopped. If the phone doesn't answer, the button to stop
    // appears again. A touch may miss the button while it disappears, so the test touches it repeatedly.
    EXPECT_TRUE(app.StepUntil(
        [&] {
          if (!CloseFullDiskTip() && IsMaking())
            app.Tap("videoCreateComp/closeBtn");
          return !IsMaking();
        },
        20));
    StepFor(app, 0.5f);
    EXPECT_FALSE(IsMaking());
    EXPECT_TRUE(app.StepUntil([] { return Files::List("_VFCache").empty(); }));
    EXPECT_FALSE(HasFilm("cottage") && (isSilent || isFull));
    EXPECT_EQ(Files::List("_VideoCache").size(), HasFilm("cottage") ? 1u : 0u);
    EXPECT_TRUE(app.Find("Panel_ShareAndSaveView/img_highPic")->IsActiveInTree() ||
                !UIManager::Instance()->IsWindowShown("Panel_ShareAndSaveView"));
    Files::SetFault(nullptr);
    Files::Delete(PathOf("cottage"));
    StepFor(app, 3);  // time for the sharing of a finished film to end
    CloseFullDiskTip();
  }
  LocalPhone::Current()->SetAnswer("GenerateVideoEngine", PhoneAnswer::Finished);
  AskForFilm();
  ASSERT_TRUE(app.StepUntil([&] { return HasFilm("cottage"); }, 60));
  EXPECT_GT(Read(PathOf("cottage")).size(), 60u);
}

INSTANTIATE_TEST_SUITE_P(, StoppedReplayVideo, testing::Range(1, 5));
