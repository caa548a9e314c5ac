#pragma once

#include <future>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/pictures/Pixels.h"

namespace engine {

class FontFace;

// A font family in one weight, with fallback fonts for characters that it lacks. assets/styles.xml lists the
// files. The language decides which face draws Chinese characters.
class Font {
public:
  // Returns the font of this name in the styles. An unknown name returns the default font, the first in the
  // list.
  static std::shared_ptr<Font> Get(std::string_view name);
  // Sets the language by a code such as "ja" or "zh-Hant". By default, the device's language is used.
  static void SetLanguage(const std::string& code);
  static const std::string& GetLanguage();

  explicit Font(std::vector<std::string> files, std::string bold = "");

  float GetAscent();  // ascent and descent are shares of the font size
  float GetDescent();
  float GetAdvance(char32_t character);

  // Returns the first face that has the character, or the first face of all if none has it.
  const FontFace& FindFace(char32_t character);
  std::shared_ptr<Font> GetBold();

  // Place of a character in a FieldAtlas.
  struct FieldGlyph {
    char32_t character;
    Rect uv;
    Rect box;       // rectangle to draw, from the start of the baseline, as shares of the font size
    float advance;  // distance to the next character, as a share of the font size
  };
  // Distance fields of a few characters, which stay sharp at every size. The numbers in pictures are drawn
  // with them.
  struct FieldAtlas {
    Pixels pixels;  // the value 0.5 marks the outlines
    std::vector<FieldGlyph> glyphs;
    float range = 0;  // distance over which the pixels go from 0 to 1, as a share of the font size
  };
  // Draws the distance fields on the thread pool, since that takes a while.
  std::future<FieldAtlas> DrawFieldAtlas(std::u32string_view characters);

private:
  const FontFace* GetFace(std::size_t index);  // returns null if the font file can't be read
  const FontFace& GetFirstFace();

  std::vector<std::string> m_files;
  std::vector<const FontFace*> m_faces;  // opened font files; null until first needed
  std::string m_bold;
};

bool FromText(std::string_view name, std::shared_ptr<Font>& value);

}  // namespace engine
