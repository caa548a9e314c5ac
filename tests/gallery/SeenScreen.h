#pragma once

#include <gtest/gtest.h>

#include <cmath>
#include <functional>
#include <string>
#include <vector>

#include "app/FeatureButton.h"
#include "engine/base/Format.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/scene/Group.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "paint/TextureLoadAgent.h"
#include "ui/pictures/IPicLoading.h"

namespace vessa {

// Describes everything visible in an object and its children, one line for each graphic with its position and
// content. Screens that look the same have equal descriptions, so tests needn't draw them. The buttons, cards
// and banners that features add are left out, since they have their own tests.
class SeenScreen {
public:
  explicit SeenScreen(const SceneObject& root) { Look(root, 1); }

  // Returns the first difference, or "" if both look the same.
  std::string FindDifference(const SeenScreen& other) const
  {
    std::string text;
    for (std::size_t i = 0; i < std::max(m_lines.size(), other.m_lines.size()); ++i) {
      const std::string mine = i < m_lines.size() ? m_lines[i] : "nothing",
                        its = i < other.m_lines.size() ? other.m_lines[i] : "nothing";
      if (mine != its)
        return Format("  {0}\n  {1}\n", mine, its);
    }
    return text;
  }

private:
  void Look(const SceneObject& object, float alpha)
  {
    if (!object.IsActive() || object.Get<FeatureButton>())
      return;
    // The moving loading indicator would make equal screens differ, so only its name is recorded.
    if (object.Get<IPicLoading>())
      return m_lines.push_back(NameOf(object));
    if (const Group* const group = object.Get<Group>())
      alpha *= group->GetAlpha();
    Graphic* const graphic = object.Get<Graphic>();
    if (alpha > 0 && graphic && graphic->IsEnabled() && graphic->GetAlpha() > 0)
      Note(*graphic, alpha);
    for (const auto& child : object.GetChildren())
      Look(*child, alpha);
  }
  void Note(Graphic& graphic, float alpha)
  {
    const Rect place = PlaceOnScreen(graphic.GetObject());
    const Vec2 screen = Application::GetScreenSize();
    const std::string what = Describe(graphic);
    if (what.empty() || place.Intersection({0, 0, screen.x, screen.y}).IsEmpty())
      return;
    const Color color = graphic.GetColor();
    m_lines.push_back(Format("{0} at {1} {2}, {3} {4}, colour {5} {6} {7} {8}: {9}",
                             NameOf(graphic.GetObject()), std::lround(place.x), std::lround(place.y),
                             std::lround(place.width), std::lround(place.height), std::lround(color.r * 255),
                             std::lround(color.g * 255), std::lround(color.b * 255),
                             std::lround(color.a * alpha * 100), what));
  }
  static std::string NameOf(const SceneObject& object)
  {
    std::string name = object.name;
    const SceneObject* above = object.GetParent();
    for (int i = 0; i < 3 && above; ++i, above = above->GetParent())
      name = above->name + "/" + name;
    return name;
  }
  static std::string Describe(const Graphic& graphic)
  {
    if (const auto* const text = dynamic_cast<const Text*>(&graphic))
      return text->GetText();
    if (const auto* const image = dynamic_cast<const Image*>(&graphic))
      return image->GetSprite() ? "sprite" : "plain";
    const auto texture = graphic.GetTexture();
    if (!texture)
      return "";
    const auto* const agent = graphic.GetObject().Get<TextureLoadAgent>();
    const PictureRequest shown = agent ? agent->GetRequest() : PictureRequest();
    return Format("{0} x {1}, {2}, kind {3}", texture->GetWidth(), texture->GetHeight(), shown.picNameID,
                  int(shown.type));
  }

  std::vector<std::string> m_lines;
};

}  // namespace vessa
