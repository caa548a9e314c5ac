#pragma once

#include <vector>

#include "engine/scene/Graphic.h"
#include "engine/scene/Layout.h"
#include "engine/text/Font.h"
#include "engine/text/TextGap.h"

namespace engine {

struct ShapedText;
struct TextLines;
struct TextStyle;
bool FromText(std::string_view name, const TextStyle*& value);  // of the common list

// Text in any script, with the tags <b>, <i> and <color=#ff7a59>. Broken ones stay as text. It keeps gaps
// free that something else fills.
class Text : public Graphic {
public:
  Text();
  ~Text() override;

  void SetText(std::string text, std::vector<TextGap> gaps = {});
  const std::string& GetText() const { return m_text; }
  void SetFont(std::shared_ptr<Font> font);
  void SetSize(float size);
  float GetSize() const;
  float GetShownSize();  // what best fit has chosen
  void SetAlign(Align align);
  void SetEvenDigits(bool evenDigits);
  void SetBestFit(float minSize, float maxSize);  // 0, 0: off

  // Without a width, on as many lines as the text itself has.
  Vec2 GetPreferredSize(float width = 0) override;
  int CountLines();
  bool IsCut();  // whether something doesn't fit into the rect

  // In the object's own space: the gaps, in order, and the boxes that a range of the text's bytes
  // covers, one for each line.
  std::vector<Rect> GetBoxes();
  std::vector<Rect> GetRangeBoxes(int firstByte, int count);
  // Where a caret can stand: before each character and behind the last one of each line, in their order. A
  // line that is too long ends at the same byte at which the next one begins.
  struct CaretPlace {
    int byte = 0;
    int line = 0;
    Vec2 bottom;  // from the upper left corner of the rect
    float height = 0;
  };
  std::vector<CaretPlace> GetCaretPlaces();

  // Four vertices for each glyph that can be seen.
  void MakeMesh(Mesh& mesh) override;
  std::shared_ptr<Texture> GetTexture() const override;

  void ForgetShapes();  // the fonts have changed

private:
  struct Solved;
  struct PlacedLine;
  struct Placed;
  const TextStyle& GetStyle() const;
  Font& GetFont() const;
  float GetLineHeight(float size) const;
  void ForgetLines();
  const ShapedText& GetShapes();
  const Solved& Solve();
  TextLines Break(float size, float width);
  bool Fits(const TextLines& lines, float size, Vec2 room) const;
  float FindBestSize(Vec2 room);
  template <class Function>
  void ForAllLines(const TextLines& lines, Function function);
  template <class Function>
  void ForAllPieces(Function function);

  std::string m_text;
  std::vector<TextGap> m_gaps;
  const TextStyle* m_style = nullptr;
  // Where these are null or 0, the style's hold.
  std::shared_ptr<Font> m_font;
  float m_size = 0;
  float m_lineSpacing = 0;
  float m_letterSpacing = 0;  // a share of the size
  float m_minSize = 0, m_maxSize = 0;
  Align m_align = Align::MiddleCenter;
  bool m_wraps = true;
  bool m_tags = true;
  bool m_ligatures = true;
  bool m_evenDigits = false;  // each digit on the width of the widest, where seconds tick
  std::unique_ptr<Solved> m_solved;

  REFLECT_FIELDS_FROM(Text, Graphic, m_text, m_gaps, m_style, m_font, m_size, m_lineSpacing, m_letterSpacing,
                      m_minSize, m_maxSize, m_align, m_wraps, m_tags, m_ligatures, m_evenDigits)
};

}  // namespace engine
