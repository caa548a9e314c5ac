#pragma once

#include <string_view>

#include "engine/base/Math.h"

namespace engine {

// A colour of its own, or one of the common list, which follows the skin. A template writes "#ff7a59" or
// "@accent".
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
  const Color* m_named = nullptr;  // in the list, as the present skin has it
  Color m_color;                   // of a named one only the alpha counts, if it has been set
};

bool FromText(std::string_view text, StyleColor& color);

}  // namespace engine
