#pragma once

#include <string_view>

#include "engine/base/Math.h"

namespace engine {

// Either a fixed colour or a named colour from assets/styles.xml, which changes with the skin. Templates
// write "#ff7a59" or "@accent".
class StyleColor {
public:
  StyleColor(Color color = {}) : m_color(color) {}
  explicit StyleColor(const Color* named) : m_named(named), m_color{1, 1, 1, -1} {}

  operator Color() const
  {
    return m_named ? Color{m_named->r, m_named->g, m_named->b, m_color.a < 0 ? m_named->a : m_color.a}
                   : m_color;
  }
  void SetAlpha(float alpha) { m_color.a = alpha; }
  bool operator==(const StyleColor&) const = default;

private:
  // Entry of the list in Styles, which holds the colour for the present skin; null for a fixed colour.
  const Color* m_named = nullptr;
  // The fixed colour. With a named colour only the alpha is used: it replaces that of the named colour,
  // unless it is negative.
  Color m_color;
};

bool FromText(std::string_view text, StyleColor& color);

}  // namespace engine
