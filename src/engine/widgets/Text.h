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
bool FromText(std::string_view name, const TextStyle*& value);  // finds a text style of assets/styles.xml

// Shows text in any script, but always from left to right. Understands the tags <b>, <i> and <color=#ff7a59>;
// tags without a partner are shown as text. Can leave gaps for small pictures or the like.
class Text : public Graphic {
public:
  Text();
  ~Text() override;

  void SetText(std::string text, std::vector<TextGap> gaps = {});
  const std::string& GetText() const { return m_text; }
  void SetFont(std::shared_ptr<Font> font);
  void SetSize(float size);
  float GetSize() const;
  float GetShownSize();  // font size in use; with best fit, the size that was chosen
  void SetAlign(Align align);
  void SetEvenDigits(bool evenDigits);
  void SetBestFit(float minSize, float maxSize);  // uses the largest size that fits; 0, 0 turns best fit off

  // Returns the size of the text if wrapped at "width". With a width of 0, lines end only at line breaks in
  // the text.
  Vec2 GetPreferredSize(float width = 0) override;
  int CountLines();
  bool IsCut();  // whether the text doesn't fit into the rectangle of its object

  // GetBoxes() returns the boxes of all gaps. GetRangeBoxes() returns the boxes around a range of the text's
  // bytes, one for each line. The boxes are in the object's own coordinates.
  std::vector<Rect> GetBoxes();
  std::vector<Rect> GetRangeBoxes(int firstByte, int count);
  // A position where a caret can stand: before each character and after the last one of each line. The end of
  // a wrapped line and the start of the next line have the same byte.
  struct CaretPlace {
    int byte = 0;
    int line = 0;
    Vec2 bottom;  // lower end of the caret, from the upper left corner of the object's rectangle
    float height = 0;
  };
  std::vector<CaretPlace> GetCaretPlaces();

  // Adds four vertices for each visible glyph.
  void MakeMesh(Mesh& mesh) override;
  std::shared_ptr<Texture> GetTexture() const override;

  void ForgetShapes();  // lays out the text anew, for example after a change of the fonts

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
  // If m_font, m_size or m_lineSpacing is null or 0, the value of the text style is used.
  std::shared_ptr<Font> m_font;
  float m_size = 0;
  float m_lineSpacing = 0;
  float m_letterSpacing = 0;  // additional space between letters, as a share of the font size
  float m_minSize = 0, m_maxSize = 0;
  Align m_align = Align::MiddleCenter;
  bool m_wraps = true;
  bool m_tags = true;
  bool m_ligatures = true;
  bool m_evenDigits = false;  // gives all digits the same width, so that a running clock doesn't wobble
  std::unique_ptr<Solved> m_solved;

  REFLECT_FIELDS_FROM(Text, Graphic, m_text, m_gaps, m_style, m_font, m_size, m_lineSpacing, m_letterSpacing,
                      m_minSize, m_maxSize, m_align, m_wraps, m_tags, m_ligatures, m_evenDigits)
};

}  // namespace engine
