/*
 * Builds a complete scene: it looks up a backdrop by name, lets it paint the background, puts the
 * subjects on top, and then lets it paint a foreground if it has one. One generator, seeded once,
 * runs through all these steps in this order, so moving a step or drawing an extra number changes
 * everything random that follows.
 */
#include "pictures/art/Scene.h"

#include <stdexcept>

#include "pictures/art/Backdrops.h"
#include "pictures/art/Subject.h"

namespace pictures {

// Draws the first subject in the middle, and smaller ones slightly in front of it on both sides.
static void DrawSubjects(Canvas& canvas, const Backdrop& backdrop, const std::vector<std::string>& subjects,
                         Random& random)
{
  const bool hasCompany = subjects.size() > 1;
  for (std::size_t i = 0; i < subjects.size(); i++) {
    const Subject subject(subjects[i]);
    // With a backdrop size of 900 and three subjects, the first is 810 large and the others 378,
    // placed 504 to the left and to the right.
    const float size = backdrop.size * (i > 0 ? 0.42f : hasCompany ? 0.9f : 1);
    const float side = i == 0 ? 0 : (i % 2 ? -1.f : 1.f) * backdrop.size * 0.56f;
    // Canvas y grows downwards, so raising the first subject by 60 and lowering the others makes
    // them look nearer.
    const Vec2 place = backdrop.place + Vec2{side, i == 0 ? (hasCompany ? -60.f : 0) : random.Range(0, 60)};
    if (backdrop.hold == Backdrop::Hold::Standing)
      subject.DrawStanding(canvas, place, size, i == 2);
    else
      subject.DrawAround(canvas, i == 0 ? place : place + Vec2{0, backdrop.size * (i % 2 ? 0.34f : -0.34f)},
                         size, i == 0 ? backdrop.circle : 0, i == 2);
  }
}

// Searches the three lists in this order, so the first match wins if a name occurs twice.
static const Backdrop& FindBackdrop(std::string_view name)
{
  for (const auto* backdrops : {&GetBackdrops(), &GetPages(), &GetWallpapers()})
    for (const Backdrop& backdrop : *backdrops)
      if (backdrop.name == name)
        return backdrop;
  throw std::runtime_error("There is no scene " + std::string(name));
}

std::string DrawScene(const std::string& name, int seed, const std::vector<std::string>& subjects)
{
  const std::size_t slash = name.find('/');
  const Backdrop& backdrop = FindBackdrop(std::string_view(name).substr(0, slash));
  Random random(seed);
  Canvas canvas(2048, backdrop.height);
  if (slash != std::string::npos) {
    // Quarters count from 1, row by row: "/2" starts at (1024, 0) and "/3" at (0, 1024).
    const int quarter = std::stoi(name.substr(slash + 1)) - 1;
    canvas.ShowPart({quarter % 2 * 1024.f, quarter / 2 * 1024.f}, {1024, 1024});
  }
  backdrop.drawBehind(canvas, random);
  DrawSubjects(canvas, backdrop, subjects, random);
  if (backdrop.drawInFront)
    backdrop.drawInFront(canvas, random);
  return canvas.GetSvg();
}

}  // namespace pictures
