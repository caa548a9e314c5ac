#pragma once

#include <future>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/pictures/Pixels.h"

namespace engine {

class FontFace;

// A family in one weight, with others behind it for characters that it lacks; the common list of styles names
// their files. Which face draws Chinese characters depends on the language.
class Font {
public:
  // An unknown name gives the common font, the first of the list.
  static std::shared_ptr<Font> Get(std::string_view name);
  static void SetLanguage(const std::string& code);  // "ja", "zh-Hant" ...; else the device's
  static const std::string& GetLanguage();

  explicit Font(std::vector<std::string> files, std::string bold = "");

  float GetAscent();  // both as shares of the size
  float GetDescent();
  float GetAdvance(char32_t character);

  // The first face that has the character, or the first one of all.
  const FontFace& FindFace(char32_t character);
  std::shared_ptr<Font> GetBold();

  // A distance field of a few characters, sharp at every size, for numbers in the world.
  struct FieldGlyph {
    char32_t character;
    Rect uv;
    Rect box;       // around the baseline's start, as shares of the size
    float advance;  // as a share of the size
  };
  struct FieldAtlas {
    Pixels pixels;  // 0.5 is the outline
    std::vector<FieldGlyph> glyphs;
    float range = 0;  // from 0 to 1 in the pixels, as a share of the size
  };
  std::future<FieldAtlas> DrawFieldAtlas(std::u32string_view characters);  // on the pool: it takes a while

private:
  const FontFace* GetFace(std::size_t index);  // null: its file is missing
  const FontFace& GetFirstFace();

  std::vector<std::string> m_files;
  std::vector<const FontFace*> m_faces;  // opened when they are first asked
  std::string m_bold;
};

bool FromText(std::string_view name, std::shared_ptr<Font>& value);

}  // namespace engine
