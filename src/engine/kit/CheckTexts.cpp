#include "engine/kit/CheckTexts.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/app/Application.h"
#include "engine/pictures/Pixels.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/ClipArea.h"
#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"

namespace engine {

namespace {

// A text that is at least partly visible.
struct SeenText {
  const Text* text;
  std::string name;
  std::vector<Rect> lines;  // boxes around the visible lines, in screen coordinates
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

// Returns the area in which groups and clip areas let the object be seen; empty if it is hidden. The area can
// reach beyond the screen, so that texts there are reported as faults. A clip area that a list has scrolled
// beyond the top or bottom is cut at the screen's edge, since its texts are no fault.
Rect FindVisibleArea(const Canvas& canvas, const SceneObject& object)
{
  const Vec2 screen = Application::GetScreenSize();
  Rect area{-screen.x, -screen.y, screen.x * 3, screen.y * 3};
  for (const SceneObject* above = &object; above; above = above->GetParent()) {
    const Group* const group = above->Get<Group>();
    if (group && group->IsEnabled() && group->GetAlpha() <= 0)
      return {};
    const ClipArea* const clip = above->Get<ClipArea>();
    if (!clip || !clip->IsEnabled())
      continue;
    const Rect shown = ToScreen(canvas, *above, above->GetRect());
    const bool isMoved = shown.y < -1 || shown.Max().y > screen.y + 1;
    area = area.Intersection(isMoved ? shown.Intersection({0, 0, screen.x, screen.y}) : shown);
  }
  return area;
}

// Whether an opaque image between the two texts, such as a bar above a list, hides the lower text at this
// place.
bool IsHidden(const SceneObject& object, const SeenText& below, const SeenText& above, const Rect& place)
{
  const std::vector<Graphic*> drawn = object.GetAllBelow<Graphic>();
  const auto begin = std::find(drawn.begin(), drawn.end(), below.text);
  const auto end = std::find(begin, drawn.end(), above.text);
  return std::any_of(begin, end, [&](const Graphic* graphic) {
    const auto* const image = dynamic_cast<const Image*>(graphic);
    const Canvas* const canvas = image ? image->GetObject().GetAbove<Canvas>() : nullptr;
    if (!canvas || !image->IsActive() || image->GetAlpha() < 1)
      return false;
    const Rect cover = ToScreen(*canvas, image->GetObject(), image->GetObject().GetRect())
                           .Intersection(FindVisibleArea(*canvas, image->GetObject()));
    const Vec2 left = place.Size() - cover.Intersection(place).Size();
    return left.x + left.y < 0.1f;
  });
}

bool Overlap(const SceneObject& object, const SeenText& below, const SeenText& above)
{
  constexpr float tolerance = 2;  // in logical pixels; neighbouring lines may overlap by this much
  for (const Rect& one : below.lines) {
    for (const Rect& other : above.lines) {
      const Rect shared = one.Intersection(other);
      if (shared.width > tolerance && shared.height > tolerance && !IsHidden(object, below, above, shared))
        return true;
    }
  }
  return false;
}

}  // namespace

// Calls "see" with each visible text and its lines.
template <class Function>
static void ForEachSeen(const SceneObject& object, Function see)
{
  for (Text* const text : object.GetAllBelow<Text>()) {
    const Canvas* const canvas = text->GetObject().GetAbove<Canvas>();
    if (!canvas || !text->IsActive() || text->GetAlpha() <= 0 || text->GetText().empty())
      continue;
    const Rect area = FindVisibleArea(*canvas, text->GetObject());
    SeenText found{text, Describe(*text), {}};
    for (const Rect& box : text->GetRangeBoxes(0, int(text->GetText().size()))) {
      const Rect line = ToScreen(*canvas, text->GetObject(), box).Intersection(area);
      if (!line.IsEmpty())
        found.lines.push_back(line);
    }
    if (!found.lines.empty())
      see(*text, found);
  }
}

std::vector<std::string> CheckTexts(const SceneObject& object)
{
  const Vec2 size = Application::GetScreenSize();
  const Rect screen{0, 0, size.x, size.y};
  std::vector<std::string> faults;
  std::vector<SeenText> seen;
  ForEachSeen(object, [&](Text& text, SeenText& found) {
    if (text.IsCut())
      faults.push_back(found.name + " is cut off");
    const auto leaves = [&](const Rect& line) {
      const Vec2 outside = line.Size() - line.Intersection(screen).Size();
      return outside.x + outside.y > 0.01f;  // tolerance for rounding errors
    };
    if (std::ranges::any_of(found.lines, leaves))
      faults.push_back(found.name + " leaves the screen");
    for (const SeenText& other : seen) {
      if (Overlap(object, other, found))
        faults.push_back(found.name + " lies over " + other.name);
    }
    seen.push_back(std::move(found));
  });
  return faults;
}

// Returns the luminance of a colour, from 0 (black) to 1 (white), as the accessibility guidelines define it.
static float GetLuminance(const Color& color)
{
  const auto linear = [](float c) {
    return c <= 0.04045f ? c / 12.92f : std::pow((c + 0.055f) / 1.055f, 2.4f);
  };
  return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b);
}

// Returns the colour behind a line of text: the median of the pixels along its upper and lower edge, which no
// letter reaches. Returns nothing if the line lies outside the picture.
static std::optional<Color> FindGround(const Pixels& picture, const Rect& line)
{
  const Vec2 screen = Application::GetScreenSize();
  const float scale = float(picture.width) / screen.x;
  std::vector<std::uint8_t> channels[3];
  for (const float y : {line.y, line.y + line.height}) {
    for (float x = line.x; x < line.x + line.width; ++x) {
      const int column = int(x * scale), row = int(y * scale);
      if (column < 0 || column >= picture.width || row < 0 || row >= picture.height)
        continue;
      for (int i = 0; i < 3; ++i)
        channels[i].push_back(picture.At(column, row)[i]);
    }
  }
  if (channels[0].empty())
    return std::nullopt;
  float middle[3];
  for (int i = 0; i < 3; ++i) {
    const auto half = channels[i].begin() + std::ptrdiff_t(channels[i].size() / 2);
    std::ranges::nth_element(channels[i], half);
    middle[i] = float(*half) / 255;
  }
  return Color{middle[0], middle[1], middle[2]};
}

std::vector<std::string> CheckContrast(const SceneObject& object, const Pixels& screenshot)
{
  constexpr float enough = 4.5f, rounding = 0.05f;
  std::vector<std::string> faults;
  ForEachSeen(object, [&](Text& text, SeenText& found) {
    for (const Rect& line : found.lines) {
      const std::optional<Color> ground = FindGround(screenshot, line);
      if (!ground)
        continue;
      const Color ink = text.GetColor(), tint = text.GetTint();
      float alpha = ink.a * tint.a;
      for (const SceneObject* above = &text.GetObject(); above; above = above->GetParent()) {
        if (const Group* const group = above->Get<Group>(); group && group->IsEnabled())
          alpha *= group->GetAlpha();
      }
      const auto blend = [&](float letter, float behind) { return letter * alpha + behind * (1 - alpha); };
      const float letters = GetLuminance({blend(ink.r * tint.r, ground->r), blend(ink.g * tint.g, ground->g),
                                          blend(ink.b * tint.b, ground->b)});
      const float behind = GetLuminance(*ground);
      const float contrast = (std::max(letters, behind) + 0.05f) / (std::min(letters, behind) + 0.05f);
      if (contrast >= enough - rounding)
        continue;
      faults.push_back(found.name + " has a contrast of " + std::to_string(contrast).substr(0, 4));
      return;
    }
  });
  return faults;
}

}  // namespace engine
