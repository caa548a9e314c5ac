// make_film NAME COLOUR ART.svg WISHES.json FONT.ttf FILM.mp4
// Makes a short video ad: one of our drawings is painted above the name of an app.

#include <algorithm>
#include <cmath>
#include <memory>

#include "common/Maker.h"
#include "engine/base/Json.h"
#include "engine/video/OpenVideoModule.h"
#include "films/Lettering.h"
#include "pictures/PictureMaker.h"

using engine::Pixels;

namespace {

constexpr int width = 720, height = 1280, side = 600, left = (width - side) / 2, bottom = 460;
constexpr int framesPerSecond = 30;
// in seconds: start and end of the painting, and length of the video
constexpr float begin = 0.5f, end = 5, length = 7;
constexpr float spread = 0.5f;  // longest time in seconds that the colour needs to spread through a room

// Returns the time at which each pixel is painted, in seconds. Rooms are sorted by their colours, and those
// of the same colour from left to right.
std::vector<float> PlanPainting(const pictures::Layout& layout)
{
  const auto& rooms = layout.rooms.list;
  std::vector<std::uint16_t> order;
  for (std::uint16_t room = 1; room < rooms.size(); ++room) {
    if (layout.IsPainted(room))
      order.push_back(room);
  }
  std::ranges::stable_sort(order, {}, [&](std::uint16_t room) {
    const auto& colour = layout.PartOf(room).colour;
    return std::tuple(colour.r, colour.g, colour.b, rooms[room].x);
  });
  std::vector<float> starts(rooms.size(), length);
  for (std::size_t i = 0; i < order.size(); ++i)
    starts[order[i]] = begin + (end - begin - spread) * float(i) / float(order.size());

  const auto& owners = layout.owners;
  std::vector<float> times(std::size_t(side) * side);
  for (int y = 0; y < side; ++y) {
    for (int x = 0; x < side; ++x) {
      const int column = x * owners.width / side, row = y * owners.height / side;
      const std::uint16_t room = owners.At(column, row);
      const float way = std::hypot(float(column - rooms[room].x), float(row - rooms[room].y));
      times[std::size_t(y) * side + x] = starts[room] + spread * std::min(1.0f, way / 300);
    }
  }
  return times;
}

engine::Color ReadColour(const std::string& text)
{
  const unsigned long rgb = std::stoul(text, nullptr, 16);
  return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, 1};
}

// Draws the background: a sheet of white paper with a soft shadow on the given colour.
Pixels DrawGround(engine::Color ground)
{
  constexpr float border = 24, radius = 20, shadow = 40;
  Pixels picture(width, height);
  const engine::Vec2 middle{width / 2.0f, bottom + side / 2.0f};
  const auto distance = [](float x, float y) {
    constexpr float straight = side / 2.0f + border - radius;
    return std::hypot(std::max(0.0f, std::abs(x) - straight), std::max(0.0f, std::abs(y) - straight)) -
           radius;
  };
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const float dx = float(x) - middle.x, dy = float(y) - middle.y;
      const float paper = std::clamp(0.5f - distance(dx, dy), 0.0f, 1.0f);
      const float shade =
          1 - 0.18f * std::pow(std::clamp(1 - distance(dx, dy + 12) / shadow, 0.0f, 1.0f), 2.0f);
      const float parts[] = {ground.r, ground.g, ground.b};
      for (int i = 0; i < 3; ++i)
        picture.At(x, y)[i] = std::uint8_t(255 * (paper + (1 - paper) * parts[i] * shade));
      picture.At(x, y)[3] = 255;
    }
  }
  return picture;
}

void DrawPainting(Pixels& film, const Pixels& unpainted, const Pixels& painted,
                  const std::vector<float>& times, float now)
{
  constexpr float softness = 0.06f;
  for (int y = 0; y < side; ++y) {
    for (int x = 0; x < side; ++x) {
      const float share = std::clamp((now - times[std::size_t(y) * side + x]) / softness, 0.0f, 1.0f);
      for (int i = 0; i < 3; ++i)
        film.At(left + x, bottom + y)[i] = std::uint8_t(
            unpainted.At(x, y)[i] + (painted.At(x, y)[i] - unpainted.At(x, y)[i]) * share + 0.5f);
    }
  }
}

void MakeFilm(const std::vector<std::string>& arguments)
{
  pictures::Wishes wishes;
  if (!engine::FromJson(maker::ReadFile(arguments[3]), wishes))
    throw std::runtime_error(arguments[3] + " is no JSON");
  const pictures::Picture picture = pictures::MakePicture(maker::ReadFile(arguments[2]), wishes);
  const Pixels unpainted = engine::Resize(picture.looks.unpainted, side, side),
               painted = engine::Resize(picture.looks.painted, side, side);
  const std::vector<float> times = PlanPainting(picture.layout);

  Pixels film = DrawGround(ReadColour(arguments[1]));
  films::Write(film, arguments[4], arguments[0], {width / 2.0f, 270}, 96, ReadColour("2c2a33"));
  const std::unique_ptr<video::Encoder> encoder = engine::OpenVideoModule().encode(width, height);
  for (int frame = 0; frame < int(length * framesPerSecond); ++frame) {
    DrawPainting(film, unpainted, painted, times, float(frame) / framesPerSecond);
    encoder->Add(film.bytes.data(), width, height, 1.0 / framesPerSecond);
  }
  maker::WriteFile(arguments[5], encoder->Finish());
}

}  // namespace

int main(int count, char** arguments)
{
  return maker::Run("NAME COLOUR ART.svg WISHES.json FONT.ttf FILM.mp4", 6, count, arguments, &MakeFilm);
}
