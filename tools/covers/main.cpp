// make_cover WIDTHxHEIGHT SCENE SEED SUBJECT.svg... OUT.jpg
// draws the cover of a collection: the subjects of its pictures together in one wide scene, painted and with
// the lines of the pictures themselves. WIDTH and HEIGHT are canvas units; the image has a third more pixels.
// The scenes month-1 to month-12 are one tree in the course of a year.

#include <algorithm>
#include <cmath>

#include "covers/CoverScene.h"
#include "engine/Pixels.h"
#include "pictures/Division.h"
#include "pictures/Outputs.h"
#include "pictures/art/Subject.h"
#include "pictures/programs/Run.h"

using namespace pictures;
using engine::Vec2;

namespace {

constexpr float high = 2048;

// Side by side in the order of the pictures, so that the cover can be painted from the left as they are.
void DrawSubjects(Canvas& canvas, const CoverScene& scene, const std::vector<std::string>& files,
                  Random& random)
{
  const int count = int(files.size());
  const bool oneRow = canvas.GetWidth() / count > 900;
  const float margin = oneRow ? 130 : 240, width = canvas.GetWidth() - 2 * margin, room = width / count;
  struct Placed {
    int file;
    Vec2 at;
    float size;
  };
  std::vector<Placed> all;
  if (scene.hasTree)
    for (int i = 0; i < count; i++) {
      constexpr float places[]{0.10f, 0.345f, 0.665f, 0.86f};
      const bool flies = files[i].ends_with("1f41d.svg") || files[i].ends_with("1f98b.svg") ||
                         files[i].ends_with("1fa81.svg");
      all.push_back({i,
                     {canvas.GetWidth() * places[i % 4], flies ? 1440.f : 1970.f - i % 2 * 60},
                     flies ? 640.f : 780.f});
    }
  else if (oneRow)
    for (int i = 0; i < count; i++) {
      const bool near = i % 2 == 0;
      const float size = std::min(room * 1.04f, near ? 1330.f : 1150.f);
      all.push_back({i,
                     {margin + (i + 0.5f) * room + random.Range(-0.04f, 0.04f) * room,
                      scene.stands ? (near ? 1900.f : 1720.f) : (near ? 1060.f : 760.f)},
                     size});
    }
  else
    // Up and down, so that they still stand in the order of the collection.
    for (int i = 0; i < count; i++) {
      const bool isBack = i % 2 == 0;
      const float size = std::min(room * 1.75f, 980.f);
      all.push_back({i,
                     {margin + (i + 0.5f) * room,
                      scene.stands ? (isBack ? 1450.f : 1940.f) : (isBack ? 640.f : 1370.f)},
                     size});
    }
  std::ranges::stable_sort(all, {}, [](const Placed& placed) { return placed.at.y; });
  for (const Placed& placed : all) {
    const Subject subject(ReadFile(files[placed.file]));
    if (scene.stands)
      subject.DrawStanding(canvas, placed.at, placed.size, placed.file % 2);
    else
      subject.DrawAround(canvas, placed.at, placed.size, 0, placed.file % 2);
  }
}

void MakeCover(const std::vector<std::string>& arguments)
{
  const std::string& size = arguments[0];
  const int width = std::stoi(size), height = std::stoi(size.substr(size.find('x') + 1));
  const bool isMonth = arguments[1].starts_with("month-");
  const CoverScene scene =
      isMonth ? MakeMonth(std::stoi(arguments[1].substr(6))) : GetCoverScene(arguments[1]);
  const std::vector<std::string> subjects(arguments.begin() + 3, arguments.end() - 1);

  Random random(std::stoi(arguments[2]));
  Canvas canvas(high * width / height, high);
  scene.drawBehind(canvas, random);
  DrawSubjects(canvas, scene, subjects, random);
  if (scene.drawInFront)
    scene.drawInFront(canvas, random);

  // The scene is drawn as large as a picture, so its lines are as wide as there; a little more for the
  // smaller copy.
  const int rows = std::max(isMonth ? 1600 : 1280, height * 2 * 5 / 4);
  const int columns = int(std::lround(float(rows) * width / height));
  std::vector<LostShape> lost;
  const Drawing art(canvas.GetSvg());
  const Picture picture =
      MakePicture(DividePicture(art, columns, rows, true, lost), {.mend = true, .joinColours = true});
  // Without the line that a picture has around it.
  constexpr int rim = 9;
  const engine::Pixels& painted = picture.looks.painted;
  engine::Pixels inner(painted.width - 2 * rim, painted.height - 2 * rim);
  for (int y = 0; y < inner.height; y++)
    std::copy_n(painted.At(rim, y + rim), std::size_t(inner.width) * 4, inner.At(0, y));
  WriteFile(arguments.back(), engine::EncodeJpeg(engine::Resize(inner, width * 4 / 3, height * 4 / 3), 84));
}

}  // namespace

int main(int count, char** arguments)
{
  return Run("WIDTHxHEIGHT SCENE SEED SUBJECT.svg... OUT.jpg", 5, count, arguments, MakeCover);
}
