#include <filesystem>

#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/pictures/Pixels.h"
#include "picture/EndingFrameHelper.h"
#include "sample/SampleServer.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

// Returns the numbers of stored ending frames, first for square pictures, then for wallpapers.
std::vector<std::size_t> CountFrames()
{
  std::vector<std::size_t> counts;
  for (const bool isWallpaper : {false, true}) {
    const std::string folder = EndingFrameHelper::GetFolder(isWallpaper);
    counts.push_back(Files::List(folder.substr(Files::DataFolder().size()), ".jpg").size());
  }
  return counts;
}

// Moves the folder away in a single step, so that a kill can't leave a part of its files.
void TakeAway(const std::string& folder)
{
  const std::string aside = Files::DataFolder() + "aside";
  std::filesystem::remove_all(aside);
  std::filesystem::rename(folder, aside);
}

bool HasCome()
{
  return !EndingFrameHelper::Instance()->IsNeedLoadEndingFrame();
}

}  // namespace

TEST(VideoEndingFrames, AreRequestedUntilTheServerSendsThem)
{
  Application app;
  const PictureGame game(app);
  const auto server =
      std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value());
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  server->AddFault({.path = "ending_frames", .refuses = true});
  StepFor(app, 60);
  EXPECT_FALSE(HasCome());
  EXPECT_EQ(CountFrames(), (std::vector<std::size_t>{0, 0}));
  server->ClearFaults();
  EXPECT_TRUE(app.StepUntil(&HasCome, 60));
  EXPECT_EQ(CountFrames(), (std::vector<std::size_t>{50, 50}));
}

TEST(VideoEndingFrames, AreCompleteOrMissingAfterAKill)
{
  KillRuns runs({.times = 50, .longestSeconds = 1, .leastConfirmed = 1});
  runs.Play([](Application& app, KillRuns::Child& child) {
    const PictureGame game(app);
    for (int number = child.Confirmed() + 1;; ++number) {
      ASSERT_TRUE(app.StepUntil(&HasCome, 60));
      child.Confirm(number);
      for (const bool isWallpaper : {false, true})
        TakeAway(EndingFrameHelper::GetFolder(isWallpaper));
      EndingFrameHelper::Instance()->CheckLoadEndingFrame();
      app.StepUntil([] { return !HasCome(); }, 1);
    }
  });
  runs.Check([](Application&, int) {
    for (const std::size_t count : CountFrames())
      EXPECT_TRUE(count == 0 || count == 50) << count;
  });
}

TEST(VideoEndingFrames, RejectDamagedFiles)
{
  const Application app;
  const std::string picture = EncodeJpeg(Pixels(8, 8));
  const auto number = [](std::int32_t value) {
    return std::string(reinterpret_cast<const char*>(&value), 4);
  };
  std::string file = number(50);
  for (int i = 0; i < 100; ++i)
    file += number(std::int32_t(picture.size())) + picture;
  ASSERT_TRUE(EndingFrameHelper::Split(file));
  EXPECT_EQ(EndingFrameHelper::Split(file)->size(), 100u);
  for (int i = 0; i < 50; ++i)
    EXPECT_FALSE(EndingFrameHelper::Split(std::string_view(file).substr(0, file.size() * i / 50))) << i;
  for (const std::int32_t count : {-1, 0, 49, 51, 2'000'000'000})
    EXPECT_FALSE(EndingFrameHelper::Split(number(count) + file.substr(4))) << count;
  for (const std::int32_t length : {-1, 0, 5, 2'000'000'000})
    EXPECT_FALSE(EndingFrameHelper::Split(file.substr(0, 4) + number(length) + file.substr(8))) << length;
}
