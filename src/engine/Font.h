#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/Math.h"

namespace engine {

class Texture;

// A family in one weight, with others behind it for characters that it lacks. Which face draws Chinese
// characters depends on the language.
class Font {
public:
  static std::shared_ptr<Font> Get(
      const std::string& name);  // as styles name it; an unknown one gives the common font
  static void SetLanguage(const std::string& code);  // "ja", "zh-Hant" ...
  virtual ~Font() = default;

  virtual float GetAscent() const = 0;  // both as shares of the size
  virtual float GetDescent() const = 0;
  virtual float GetAdvance(char32_t character) = 0;

  // A distance field of a few characters, sharp at every size, for numbers in the world.
  struct FieldGlyph {
    char32_t character;
    Rect uv;
    Rect box;       // around the baseline's start, as shares of the size
    float advance;  // as a share of the size
  };
  struct FieldAtlas {
    std::shared_ptr<Texture> texture;  // 0.5 is the outline
    std::vector<FieldGlyph> glyphs;
    float range = 0;  // from 0 to 1 in the texture, as a share of the size
  };
  virtual std::shared_ptr<FieldAtlas> MakeFieldAtlas(std::u32string_view characters) = 0;
};

}  // namespace engine
