#include <algorithm>
#include <cstdlib>

#include "data/FileHelper.h"
#include "data/PathDefine.h"
#include "engine/drawing/RenderTarget.h"
#include "engine/files/Files.h"
#include "engine/kit/StepFor.h"
#include "picture/PaintPlaybackController.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

Pixels TakeReplay(const Pixels& thumbnail)
{
  const auto target = RenderTarget::Make(thumbnail.width, thumbnail.height);
  target->Copy(PaintPlaybackHelper::GetPlaybackTexture());
  return target->Read();
}

// A position in the middle of a room, and the room's colour when it is painted.
struct Sample {
  Vec2Int place;
  const std::uint8_t* color;

  bool IsPainted(const Pixels& picture) const
  {
    const std::uint8_t* const pixel = picture.At(place.x, place.y);
    return std::abs(pixel[0] - color[0]) + std::abs(pixel[1] - color[1]) + std::abs(pixel[2] - color[2]) < 40;
  }
};

// Returns a sample for each painted room in the player's order. Leaves out rooms that are too light or too
// small to be recognised.
std::vector<Sample> ListSamples(const std::string& picture, const PaintTextureData& data,
                                const Pixels& thumbnail)
{
  std::vector<Sample> samples;
  const GridCoreData& grid = *data.gridData;
  const PictureSaveData record = FileHelper::LoadPicSaveData(picture).value();
  for (const StepInfo& step : record.record.steps) {
    const Room& room = *data.GetRoom(step.roomID);
    const Vec2Int place{grid.GetGX(room.centerGrid) * thumbnail.width / grid.width,
                        grid.GetGY(room.centerGrid) * thumbnail.height / grid.height};
    const std::uint8_t* const color = thumbnail.At(place.x, place.y);
    if (color[0] + color[1] + color[2] < 600 && room.centerGridRadius > 10)
      samples.push_back({place, color});
  }
  return samples;
}

Pixels LoadThumbnail(const std::string& picture, const PaintTextureData& data)
{
  const auto aspect = data.IsWallpaper() ? PicAspectType::Wallpaper : PicAspectType::Normal;
  return DecodeImage(Files::Read(PathDefine::GetPicTexturePath(picture, PicTextureType::Paint_Low, aspect)))
      .value();
}

// Returns how many bytes one replay may upload at most, if each step uploads only the blocks that its room
// touches.
std::int64_t GetMostUploaded(const PaintTextureData& data)
{
  constexpr int block = 64;
  std::int64_t pixels = 0;
  for (const RoomGroupPtr& group : data.roomGroups) {
    for (const RoomPtr& room : group->rooms) {
      const RectInt box = room->bounds.Box();
      const int columns = (box.x + box.width - 1) / block - box.x / block + 1;
      const int rows = (box.y + box.height - 1) / block - box.y / block + 1;
      pixels += std::int64_t(columns) * rows * block * block;
    }
  }
  return pixels * (data.useOriginalPicColors ? 1 : 4);
}

double GetDifference(const Pixels& one, const Pixels& other)
{
  double sum = 0;
  for (std::size_t i = 0; i < one.bytes.size(); ++i)
    sum += std::abs(one.bytes[i] - other.bytes[i]);
  return sum / double(one.bytes.size());
}

}  // namespace

TEST(Replay, FollowsThePlayersOrderAndEndsWithThePainting)
{
  Application app({.drawing = Drawing::Headless, .pixelScale = 0.1f});
  PictureGame game(app);
  ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
  std::vector<std::string> pictures = {"cottage"};
  if (std::getenv("FULL_TESTS"))
    pictures = {"balloons", "butterfly",   "cat", "cottage", "cupcake", "daisy",
                "fish",     "hummingbird", "koi", "mandala", "owl",     "toadstools"};
  const PaintPlaybackController& replay = *PaintPlaybackController::Instance();
  using State = PaintPlaybackController::State;
  for (const std::string& picture : pictures) {
    SCOPED_TRACE(picture);
    ScreenOpeners::StartPicture(picture, false);
    ASSERT_TRUE(game.WaitForWindow("Panel_PaintView"));
    PaintController& painting = *PaintController::Instance();
    const PaintTextureDataPtr data = painting.ShareCurrentPaintTextureData();
    for (auto group = data->roomGroups.rbegin(); group != data->roomGroups.rend(); ++group)
      painting.PaintRoomGroup((*group)->groupID, false, {});
    ASSERT_TRUE(app.StepUntil([&] { return replay.CurrentState() == State::Playing; }));

    Files::WaitForAll();
    const Pixels thumbnail = LoadThumbnail(picture, *data);
    const std::vector<Sample> samples = ListSamples(picture, *data, thumbnail);
    ASSERT_GT(samples.size(), 5);
    const std::int64_t uploadedBefore = Texture::GetFigures().uploadedBytes;
    int moments = 0;
    for (; replay.CurrentState() == State::Playing; ++moments) {
      const Pixels shown = TakeReplay(thumbnail);
      EXPECT_TRUE(std::ranges::is_partitioned(samples,
                                              [&](const Sample& sample) { return sample.IsPainted(shown); }));
      StepFor(app, 0.3f);
    }
    EXPECT_GT(moments, 3);
    EXPECT_LE(Texture::GetFigures().uploadedBytes - uploadedBefore, GetMostUploaded(*data));
    app.Step();
    EXPECT_LT(GetDifference(TakeReplay(thumbnail), thumbnail), 8);
    app.SendKey("Escape");
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
  }
}
