#include "engine/kit/CheckTexts.h"

#include "engine/Application.h"
#include "engine/Canvas.h"
#include "engine/ClipArea.h"
#include "engine/Group.h"
#include "engine/SceneObject.h"
#include "engine/Text.h"

namespace engine {

namespace {

struct SeenText {
  std::string name;
  std::vector<Rect> lines;  // on the screen
};

std::string Describe(const Text& text)
{
  return "'" + text.GetObject().name + "' (" + text.GetText() + ")";
}

Rect ToScreen(const Canvas& canvas, const SceneObject& object, const Rect& rect)
{
  const auto point = [&](float x, float y) { return canvas.WorldToScreen(object.GetToWorld() * Vec3(x, y)); };
  const Vec2 a = point(rect.x, rect.y), b = point(rect.x + rect.width, rect.y + rect.height);
  return Rect::Between({std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)});
}

// What groups and clip areas leave to be seen below them; empty: nothing.
Rect FindVisibleArea(const Canvas& canvas, const SceneObject& object)
{
  const Vec2 screen = Application::GetScreenSize();
  Rect area{-screen.x, -screen.y, screen.x * 3, screen.y * 3};
  for (const SceneObject* above = &object; above; above = above->GetParent()) {
    const Group* const group = above->Get<Group>();
    if (group && group->IsEnabled() && group->GetAlpha() <= 0)
      return {};
    const ClipArea* const clip = above->Get<ClipArea>();
    if (clip && clip->IsEnabled())
      area = area.Intersection(ToScreen(canvas, *above, above->GetRect()));
  }
  return area;
}

bool Overlap(const SeenText& a, const SeenText& b)
{
  constexpr float tolerance = 2;  // between lines that touch
  for (const Rect& one : a.lines) {
    for (const Rect& other : b.lines) {
      const Rect shared = one.Intersection(other);
      if (shared.width > tolerance && shared.height > tolerance)
        return true;
    }
  }
  return false;
}

}  // namespace

std::vector<std::string> CheckTexts(const SceneObject& object)
{
  const Vec2 size = Application::GetScreenSize();
  const Rect screen{0, 0, size.x, size.y};
  std::vector<std::string> faults;
  std::vector<SeenText> seen;
  for (Text* const text : object.GetAllBelow<Text>()) {
    const Canvas* const canvas = text->GetObject().GetAbove<Canvas>();
    if (!canvas || !text->IsActive() || text->GetAlpha() <= 0 || text->GetText().empty())
      continue;
    const Rect area = FindVisibleArea(*canvas, text->GetObject());
    SeenText found{Describe(*text), {}};
    for (const Rect& box : text->GetRangeBoxes(0, int(text->GetText().size()))) {
      const Rect line = ToScreen(*canvas, text->GetObject(), box).Intersection(area);
      if (!line.IsEmpty())
        found.lines.push_back(line);
    }
    if (found.lines.empty())
      continue;
    if (text->IsCut())
      faults.push_back(found.name + " is cut off");
    const auto leaves = [&](const Rect& line) {
      const Vec2 outside = line.Size() - line.Intersection(screen).Size();
      return outside.x + outside.y > 0.01f;  // for rounding
    };
    if (std::ranges::any_of(found.lines, leaves))
      faults.push_back(found.name + " leaves the screen");
    for (const SeenText& other : seen) {
      if (Overlap(found, other))
        faults.push_back(found.name + " lies over " + other.name);
    }
    seen.push_back(std::move(found));
  }
  return faults;
}

}  // namespace engine
