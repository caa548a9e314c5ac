// make_closing_frames 1|2 SPLASH.atlas CLOSING.xml OUT
// Draws the animation that ends exported videos: 50 square and 50 tall frames, for small (1) or large (2)
// screens. The file contains the number 50, then each frame as a JPEG with its size in front.

#include <cstring>

#include "common/Maker.h"
#include "engine/app/Application.h"
#include "engine/base/Codec.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Bundle.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"

using namespace engine;

namespace {

constexpr std::int32_t count = 50;

// A shape of exported videos, square or tall, with the place of the flower.
struct Shape {
  Vec2Int sizes[2];  // in pixels, for small and for large screens
  const char* flower;
};
constexpr Shape shapes[] = {
    {{{512, 512}, {768, 768}}, "rect=\"center 0 100, middle -60 100\" scale=\"2.3 2.3 1\""},
    {{{384, 768}, {640, 1280}}, "rect=\"center 0 100, middle -40 100\" scale=\"1.55 1.55 1\""}};

}  // namespace

static std::string Number(std::int32_t number)
{
  std::string bytes(sizeof number, '\0');
  std::memcpy(bytes.data(), &number, sizeof number);
  return bytes;
}

static std::string DrawPictures(const Shape& shape, Vec2Int size, const std::string& animation)
{
  Application app({.drawing = Drawing::Headless, .size = size});
  Resources::AddBundle(Bundle::Read(Zip::Pack({{"name", "closing"}, {"animations/closing.xml", animation}})));
  // The background is always light, even if the game uses its dark skin.
  Templates::SetText(
      "closing",
      std::string("<object name=\"closing\" rect=\"fill\"><Canvas/><Image color=\"#faf7f2\"/>"
                  "<object name=\"flower\" ") +
          shape.flower +
          "><SkeletonGraphic data=\"closing\" animation=\"open\" loops=\"false\"/></object></object>");
  Templates::Make("closing", Scenes::Root());
  std::string pictures;
  for (int i = 0; i < count; ++i) {
    app.Step(1 / 30.0f);
    const std::string picture = EncodeJpeg(app.Screenshot());
    pictures += Number(std::int32_t(picture.size())) + picture;
  }
  return pictures;
}

static void MakeClosingFrames(const std::vector<std::string>& arguments)
{
  const int screen = std::stoi(arguments[0]) - 1;
  const std::string animation = maker::ReadFile(arguments[2]);
  std::string file = Number(count);
  for (const Shape& shape : shapes)
    file += DrawPictures(shape, shape.sizes[screen], animation);
  maker::WriteFile(arguments[3], file);
}

int main(int count, char** arguments)
{
  return maker::Run("1|2 SPLASH.atlas CLOSING.xml OUT", 4, count, arguments, MakeClosingFrames);
}
