#include <gtest/gtest.h>

#include <cerrno>
#include <fstream>
#include <random>

#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/LastingFolder.h"
#include "engine/scene/Scenes.h"
#include "engine/video/VideoReader.h"
#include "engine/video/VideoWriter.h"
#include "engine/widgets/TextureImage.h"

using namespace engine;

namespace {

using Rgb = std::array<int, 3>;

// Returns the colour by which a picture's number can be recognised. The upper and lower half have different
// colours.
Rgb ColorOf(int number, bool isAbove)
{
  const int part = number * 37 % 190;
  return isAbove ? Rgb{40 + part, 240 - part, 60} : Rgb{30, 60 + part, 230 - part};
}

Pixels MakePicture(Vec2Int size, int number)
{
  Pixels picture(size.x, size.y);
  for (int y = 0; y < size.y; ++y) {
    const Rgb color = ColorOf(number, y >= size.y / 2);
    for (int x = 0; x < size.x; ++x) {
      std::ranges::copy(color, picture.At(x, y));
      picture.At(x, y)[3] = 255;
    }
  }
  return picture;
}

int Difference(const Pixels& picture, int number, bool isAbove)
{
  const std::uint8_t* const pixel = picture.At(picture.width / 3, picture.height * (isAbove ? 3 : 1) / 4);
  int largest = 0;
  for (int i = 0; i < 3; ++i)
    largest = std::max(largest, std::abs(pixel[i] - ColorOf(number, isAbove)[i]));
  return largest;
}

VideoWriter::Source MakePictures(Vec2Int size, int count)
{
  return [=, number = 0]() mutable -> std::optional<VideoWriter::Picture> {
    if (number == count)
      return std::nullopt;
    return VideoWriter::Picture{MakePicture(size, number++)};
  };
}

// Records the events of a VideoWriter or VideoReader.
struct VideoListener : Tracked {
  void OnEnd(bool isThere) { hasSucceeded = isThere; }
  void OnProgress(int count) { pictures = count; }
  void OnPrepared() { isPrepared = true; }
  void OnVideoEnd() { isOver = true; }
  void OnError() { hasFailed = true; }

  std::optional<bool> hasSucceeded;
  int pictures = 0;
  bool isPrepared = false, isOver = false, hasFailed = false;
};

bool Write(Application& app, const std::string& path, Vec2Int size, VideoWriter::Source source)
{
  VideoWriter writer(path, size, std::move(source));
  VideoListener listener;
  writer.onEnd.Subscribe(&listener, &VideoListener::OnEnd);
  app.StepUntil([&] { return listener.hasSucceeded.has_value(); });
  return listener.hasSucceeded == true;
}

// Plays a video and records its events.
struct Screen {
  explicit Screen(const std::string& path) : reader(Scenes::Current().AddChild("video").Add<VideoReader>())
  {
    reader.onPrepared.Subscribe(&listener, &VideoListener::OnPrepared);
    reader.onEnd.Subscribe(&listener, &VideoListener::OnVideoEnd);
    reader.onError.Subscribe(&listener, &VideoListener::OnError);
    reader.Prepare(path);
  }
  ~Screen() { reader.GetObject().Destroy(); }

  // Plays the video. Returns whether its end was reached in time.
  bool Play(Application& app)
  {
    reader.Play();
    app.StepUntil([&] { return listener.isOver || listener.hasFailed; });
    return listener.isOver;
  }

  VideoListener listener;
  VideoReader& reader;
};

}  // namespace

TEST(Video, ShowsEachPictureAtItsTimeInItsColors)
{
  Application app;
  constexpr int count = 40;
  constexpr float rest = 0.5f;
  for (const Vec2Int size : {Vec2Int{256, 256}, Vec2Int{160, 320}, Vec2Int{101, 75}}) {
    // The last picture has another size and is shown longer.
    const auto source = [pictures = MakePictures(size, count), size, number = 0]() mutable {
      return ++number <= count ? pictures()
             : number == count + 1
                 ? std::optional(VideoWriter::Picture{MakePicture({size.x * 2, size.y * 2}, count), rest})
                 : std::nullopt;
    };
    ASSERT_TRUE(Write(app, "film.mp4", size, source));

    Screen screen("film.mp4");
    ASSERT_TRUE(app.StepUntil([&] { return screen.listener.isPrepared; }));
    const VideoReader& reader = screen.reader;
    EXPECT_EQ(reader.GetTexture()->GetWidth(), size.x / 2 * 2);
    EXPECT_EQ(reader.GetTexture()->GetHeight(), size.y / 2 * 2);
    EXPECT_NEAR(reader.GetLength(), count / 30.0 + rest, 0.01);
    app.Step();
    EXPECT_LT(Difference(*reader.GetTexture()->GetPixels(), 0, true), 8) << "it waits on the first picture";

    screen.reader.Play();
    app.Step(1 / 60.0f);
    for (int number = 0; number <= count; ++number) {
      for (const bool isAbove : {true, false})
        EXPECT_LT(Difference(*reader.GetTexture()->GetPixels(), number, isAbove), 8)
            << number << " of " << size.x;
      app.Step(1 / 60.0f);
      app.Step(1 / 60.0f);
    }
    EXPECT_FALSE(screen.listener.isOver);
    app.Step(rest);
    EXPECT_TRUE(screen.listener.isOver);
    EXPECT_FALSE(screen.listener.hasFailed);
  }
}

TEST(Video, SkipsFramesThatAreLate)
{
  Application app;
  ASSERT_TRUE(Write(app, "film.mp4", {64, 64}, MakePictures({64, 64}, 60)));
  Screen screen("film.mp4");
  TextureImage& image = screen.reader.GetObject().Add<TextureImage>();
  screen.reader.Play();
  app.Step();
  for (int i = 0; i < 4; ++i)
    app.Step(0.25f);
  EXPECT_LT(Difference(*image.GetTexture()->GetPixels(), 23, true), 8) << "the one that followed at 0.75 s";
  app.Step(5);
  app.Step();
  app.Step();
  EXPECT_TRUE(screen.listener.isOver);
  EXPECT_LT(Difference(*image.GetTexture()->GetPixels(), 59, true), 8);
}

TEST(Video, FailedOrCancelledWritingLeavesNoFile)
{
  Application app;
  const Vec2Int size{64, 64};
  EXPECT_FALSE(Write(app, "none.mp4", size, [] { return std::nullopt; })) << "no pictures";
  EXPECT_FALSE(Write(app, "broken.mp4", size, []() -> std::optional<VideoWriter::Picture> {
    throw std::runtime_error("a picture can't be read");
  }));
  {
    VideoWriter writer("cancelled.mp4", size, MakePictures(size, 1000));
    VideoListener listener;
    writer.onProgress.Subscribe(&listener, &VideoListener::OnProgress);
    ASSERT_TRUE(app.StepUntil([&] { return listener.pictures >= 20; }));
    EXPECT_LT(listener.pictures, 200) << "it tells while it goes on";
  }
  Files::SetFault([](Files::Step, const std::string&) { return ENOSPC; });
  EXPECT_FALSE(Write(app, "full.mp4", size, MakePictures(size, 3)));
  Files::SetFault(nullptr);
  app.Step();
  Files::WaitForAll();
  EXPECT_TRUE(Files::List("", ".mp4").empty());

  EXPECT_TRUE(Write(app, "one.mp4", size, MakePictures(size, 1)));
  EXPECT_TRUE(Screen("one.mp4").Play(app));
}

TEST(Video, KillDuringWritingLeavesNoDamagedFile)
{
  const LastingFolder folder;
  KillRuns runs({.run = {.dataFolder = folder.path}});
  runs.Play([](Application& app, KillRuns::Child& child) {
    for (int i = child.Confirmed() + 1;; ++i) {
      if (Write(app, "film.mp4", {128, 128}, MakePictures({128, 128}, 10 + i % 20)))
        child.Confirm(i);
    }
  });
  runs.Check([](Application& app, int confirmed) {
    if (confirmed > 0 || Files::Exists("film.mp4")) {
      EXPECT_TRUE(Screen("film.mp4").Play(app));
    }
  });
}

TEST(Video, SurvivesDamagedFiles)
{
  Application app;
  ASSERT_TRUE(Write(app, "film.mp4", {320, 240}, MakePictures({320, 240}, 20)));
  const std::string film = Files::Read("film.mp4");
  std::mt19937 random(7);
  for (int i = 0; i < 150; ++i) {
    std::string damaged = film.substr(0, i % 3 == 0 ? random() % film.size() : film.size());
    for (int changes = i % 3 == 0 ? 0 : random() % 20; changes > 0 && !damaged.empty(); --changes)
      damaged[random() % (i % 3 == 1 ? std::min<std::size_t>(damaged.size(), 1500) : damaged.size())] =
          char(random());
    Files::Save("damaged.mp4", damaged);
    Screen screen("damaged.mp4");
    screen.Play(app);  // the video needn't end, since some damaged videos claim to last for hours
    EXPECT_FALSE(screen.listener.isOver && screen.listener.hasFailed) << i;
  }
  EXPECT_FALSE(Screen("missing.mp4").Play(app));
}

static bool HasFfmpeg()
{
  std::ifstream libraries("/proc/self/maps");
  const std::string text(std::istreambuf_iterator<char>(libraries), {});
  return text.find("libavcodec") != std::string::npos;
}

// Returns 0 if FFmpeg is loaded for the first video, 1 if it is loaded earlier, 2 if it isn't loaded.
static int CheckWhenFfmpegComes()
{
  Application app;
  app.Step();
  if (HasFfmpeg())
    return 1;
  Write(app, "film.mp4", {64, 64}, MakePictures({64, 64}, 1));
  return HasFfmpeg() ? 0 : 2;
}

TEST(VideoDeathTest, DoesNotLoadFfmpegBeforeTheFirstVideo)
{
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // runs the check in a new process
  EXPECT_EXIT(std::exit(CheckWhenFfmpegComes()), testing::ExitedWithCode(0), "");
}
