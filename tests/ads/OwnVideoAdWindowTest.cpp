/*
 * Plays intact and damaged files in the window for the game's own ads, and checks when the player
 * can leave and what is paid. Cinema saves the bytes under one fixed film name, opens the window
 * on them and gathers its answers. Play empties the answers first, so one Cinema can run many
 * films in a row, provided Leave closes the window in between.
 */
#include "ads/InnerVideoDataProxy.h"
#include "ads/Panel_PlayVideoView.h"
#include "data/PathDefine.h"
#include "engine/base/Clock.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/video/OpenVideoModule.h"
#include "tests/rewards/RewardRun.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;
using TokenOrVideo::Paid;

namespace {

// Plays a file in the window for the game's own video ads. "ends" receives the window's answers: Paid::Video
// if the video was watched to its end, otherwise Paid::Nothing.
struct Cinema : RewardRun {
  void Play(const std::string& bytes)
  {
    ends.clear();
    const InnerVideo film{.name = "any", .path = PathDefine::GetInnerVideoPath("any")};
    Files::Save(film.path, bytes);
    Panel_PlayVideoView::ShowView(film, {}, {&seats, [this](Paid paid) { ends.push_back(paid); }});
  }
  bool HasWayOut() { return app.Find("Panel_PlayVideoView/closeBtn")->IsActiveInTree(); }
  void Leave()
  {
    Wait(0.5f);  // time for the window to fade in; a damaged video fails earlier
    EXPECT_TRUE(app.Tap("Panel_PlayVideoView/closeBtn"));
    Wait(1);
  }

  Tracked seats;
  std::vector<Paid> ends;
};

// Returns a video that stands still for a minute after its first second.
std::string MakeFilmThatStops()
{
  constexpr int side = 64, framesPerSecond = 30;
  const auto encoder = OpenVideoModule().encode(side, side);
  // The first 30 frames fill one second, frame 30 stays for 60 seconds, and the other 29 follow at
  // the normal pace. The file itself is complete, so the window must notice the standstill while
  // playing.
  for (int i = 0; i < 2 * framesPerSecond; ++i)
    encoder->Add(Pixels(side, side).bytes.data(), side, side,
                 i == framesPerSecond ? 60 : 1.0 / framesPerSecond);
  return encoder->Finish();
}

}  // namespace

TEST(OwnVideoAdWindow, CanBeClosedAndPaysAfterTheVideoEnds)
{
  Cinema cinema;
  const std::string whole = *Resources::ReadBytes("Builtin/InnerVideo/emberlyn.mp4");
  cinema.Play(whole);
  for (int second = 1; second < 7; ++second) {
    cinema.Wait(1);
    EXPECT_FALSE(cinema.HasWayOut()) << second;
    // Escape must not end the ad early; an answer given now would appear in "ends" as an extra
    // entry.
    cinema.app.SendKey("Escape");
  }
  // With the half second in Leave, the tap comes about eight seconds after the start.
  cinema.Wait(1.5f);
  cinema.Leave();
  EXPECT_EQ(cinema.ends, std::vector{Paid::Video});
}

TEST(OwnVideoAdWindow, PaysNothingButCanBeClosedIfTheVideoIsDamaged)
{
  Cinema cinema;
  const std::string whole = *Resources::ReadBytes("Builtin/InnerVideo/emberlyn.mp4");
  std::vector<std::string> films{"", pictures::MakeLineThumbnail(Pixels(64, 64)), MakeFilmThatStops()};
  // Cuts the file at 5, 15 and so on up to 95 percent, so even a video that lacks just its last
  // twentieth must pay nothing.
  for (int tenth = 0; tenth < 10; ++tenth)
    films.push_back(whole.substr(0, whole.size() * (2 * tenth + 1) / 20));
  for (std::size_t i = 0; i < films.size(); ++i) {
    SCOPED_TRACE(i);
    cinema.Play(films[i]);
    double lastMove = Clock::GameTime();
    const VideoReader& reader = *cinema.app.Find("Panel_PlayVideoView/rawImage")->Get<VideoReader>();
    const Texture* picture = nullptr;
    EXPECT_TRUE(cinema.app.StepUntil([&] {
      // exchange returns the previous pointer, so a different texture counts as movement. The
      // stored pointer is only compared, never read through.
      if (std::exchange(picture, reader.GetTexture().get()) != reader.GetTexture().get())
        lastMove = Clock::GameTime();
      return cinema.HasWayOut();
    }));
    // Counts from the last movement, or from the start if no picture came. The film that stops
    // must therefore let the player out about six seconds in, long before its minute is over.
    EXPECT_LT(Clock::GameTime() - lastMove, 5.1);
    cinema.Leave();
    EXPECT_EQ(cinema.ends, std::vector{Paid::Nothing});
  }
}
