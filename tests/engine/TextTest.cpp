/*
 * Checks how text is shaped, broken into lines, fitted into its box and drawn into a distance
 * field atlas. Some tests call Shape and BreakLines directly: Shape turns a string into pieces and
 * glyphs, and BreakLines groups the pieces into lines, which refer to them by index. The others
 * put a Text on the fixture's object, 400 x 300 units large, and ask it for boxes, lines and
 * sizes.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <set>

#include "engine/app/Application.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/text/ShapedText.h"
#include "engine/widgets/Text.h"

using namespace engine;

namespace {

// The members at the end are initialized before the constructor's body runs, and in the order of
// their declaration. The application has to stay first, because the canvas is added to the scene
// root, and the canvas must come before its child.
struct TextTest : testing::Test {
  TextTest()
  {
    canvas.Add<Canvas>();
    object.SetSize({400, 300});
  }

  Text& Make(const std::string& text)
  {
    return object.Add<Text>([&](Text& made) {
      made.SetText(text);
      made.SetSize(40);
    });
  }

  // Breaks a text into lines that are at most "letters" times the font size wide, and returns each line in
  // brackets.
  static std::string Break(const std::string& text, float letters)
  {
    Font& font = *Font::Get("regular");
    const ShapedText shaped = Shape(text, font, {});
    const float width = letters * 40;
    std::string lines;
    for (const TextLine& line : BreakLines(shaped, 40, 50, width).lines) {
      // An empty line has no piece to look up, so both offsets become the end of the text and the
      // line is shown as "[]". This happens after the last line break of "one\ntwo\n".
      const int from = line.first < line.end ? shaped.pieces[line.first].byte : text.size();
      const int to = line.first < line.end ? shaped.pieces[line.end - 1].end : text.size();
      lines += "[" + text.substr(from, to - from) + "]";
    }
    return lines;
  }

  Application app;
  SceneObject& canvas = Scenes::Root().AddChild("canvas");
  SceneObject& object = canvas.AddChild("text");
};

}  // namespace

TEST_F(TextTest, BreaksLinesBetweenWordsAndPhrases)
{
  // A space or hyphen stays at the end of the line it closes. A word is broken inside only if it
  // is wider than a whole line: "mmmmm" at 2.3 has 2.3 * 40 = 92 units, enough for two letters. An
  // empty text gives no line at all, not an empty one.
  const struct {
    const char* text;
    float letters;
    const char* lines;
  } cases[] = {
      {"one two three", 4.5f, "[one two ][three]"},
      {"one\ntwo\n", 9, "[one\n][two\n][]"},
      {"100\u00A0000 coins", 4, "[100\u00A0000 ][coins]"},
      {"well-known", 3.5f, "[well-][known]"},
      {"1-2 and -5", 2, "[1-2 ][and ][-5]"},
      {"mmmmm", 2.3f, "[mm][mm][m]"},
      {"日本語、です。", 4.1f, "[日本語、][です。]"},
      {"「色」を塗る", 4.1f, "[「色」を][塗る]"},
      {"スマホでコレクションを見る", 8.1f, "[スマホで][コレクションを][見る]"},
      {"お気に入りに入れる", 7.1f, "[お気に入りに][入れる]"},
      {"とどけなければなりません", 8.1f, "[とどけなければな][りません]"},
      {"选一幅画轻触", 4.1f, "[选一幅画][轻触]"},
      {"한국어 텍스트", 4, "[한국어 ][텍스트]"},
      {"choisi : 50 %", 4.2f, "[choisi : ][50 %]"},
      {"", 4, ""},
  };
  for (const auto& [text, letters, lines] : cases)
    EXPECT_EQ(Break(text, letters), lines) << text;
}

TEST_F(TextTest, ShapingLongTextsInPartsChangesNothing)
{
  Font& font = *Font::Get("regular");
  const auto repeat = [](std::string text, const std::string& more, int count) {
    for (int i = 0; i < count; ++i)
      text += more;
    return text;
  };
  EXPECT_EQ(Shape(repeat("a", "\u0301", 10'000), font, {}).pieces.size(), 1u)
      << "marks belong to their letter";
  const auto measure = [&](int words) {
    float sum = 0;
    for (const ShapedText::Piece& piece : Shape(repeat("", "Avocado ", words), font, {}).pieces)
      sum += piece.advance;
    return sum;
  };
  // 1,000 words must be as wide as 1,000 times one word, with a tolerance of 1 %. Advances lost or
  // counted twice between parts would add up.
  EXPECT_NEAR(measure(1000), 1000 * measure(1), 0.01f * measure(1000));
}

// The file contains sentences like those of the game, with a "|" wherever readers would accept a new line.
TEST_F(TextTest, JapaneseLinesBreakOnlyBetweenPhrases)
{
  // The path is relative, so the test has to run in the folder that contains "tests". Without the
  // file the loop does nothing, and the count of 200 at the end fails.
  std::ifstream file("tests/engine/JapaneseSentences.txt");
  int sentences = 0;
  for (std::string marked; std::getline(file, marked); ++sentences) {
    std::string text;
    std::set<int> phrases;  // byte offsets at which phrases end
    for (const char letter : marked) {
      if (letter == '|')
        phrases.insert(text.size());
      else
        text.push_back(letter);
    }
    const ShapedText shaped = Shape(text, *Font::Get("regular"), {});
    for (const int letters : {9, 12, 16}) {
      const TextLines lines = BreakLines(shaped, 40, 50, letters * 40);
      for (const TextLine& line : lines.lines) {
        // Unlike Break, this needs at least one piece in each line.
        const int first = shaped.pieces[line.first].byte, end = shaped.pieces[line.end - 1].end;
        // The two bounds differ only if a phrase ends after "first" and not after "end". With
        // phrase ends at 12 and 30, a line from 12 to 24 finds 30 both times: the phrase is longer
        // than the line and may be broken. A line from 12 to 33 has room for the phrase and should
        // have ended at 30.
        const bool hasRoomForPhrase = phrases.upper_bound(first) != phrases.upper_bound(end);
        EXPECT_TRUE(end == int(text.size()) || phrases.contains(end) || !hasRoomForPhrase)
            << marked << " breaks after " << text.substr(first, end - first);
      }
      EXPECT_FALSE(lines.breaksWords) << marked;
    }
  }
  EXPECT_EQ(sentences, 200);
}

TEST_F(TextTest, InvalidTagsAreShownAsText)
{
  // A tag that isn't accepted yields one piece per character: "<color=nothing>a</color>" has 15 +
  // 1 + 8 = 24. Tags closed in the wrong order still count as tags, and each byte of broken UTF-8
  // becomes a piece of its own.
  const struct {
    const char* text;
    int pieces;
    int colors;
  } cases[] = {
      {"<b>a</b>", 1, 0},
      {"<b>a", 4, 0},
      {"a</b>", 5, 0},
      {"<color=#ff0000>a</color>", 1, 1},
      {"<color=accent>a</color>", 1, 1},
      {"<color=nothing>a</color>", 24, 0},
      {"1 < 2 > 0", 9, 0},
      {"<b><i>a</b></i>", 1, 0},
      {"<box=infxinf>", 13, 0},
      {"<", 1, 0},
      {"a\xff\xe2\x82", 4, 0},
  };
  const std::string many = std::string(50'000, '<') + std::string(50'000, '>');
  EXPECT_EQ(Shape(many, *Font::Get("regular"), {}).pieces.size(), many.size());
  for (const auto& [text, pieces, colors] : cases) {
    const ShapedText shaped = Shape(text, *Font::Get("regular"), {});
    EXPECT_EQ(shaped.pieces.size(), pieces) << text;
    EXPECT_EQ(shaped.colors.size(), colors) << text;
  }
}

TEST_F(TextTest, ReturnsWhereGapsAndTextRangesAre)
{
  Text& text = Make("");
  // The gap is at byte 2, after "ab". It is 80 high in a text of size 40, so its line must grow
  // for the gap to touch the upper edge of the object.
  text.SetText("ab" + std::string(TextGap::character) + "cd\nef", {{2, {60, 80}}});
  text.SetAlign(Align::UpperLeft);
  ASSERT_EQ(text.GetBoxes().size(), 1);
  const Rect gap = text.GetBoxes()[0];
  EXPECT_EQ(gap.Size(), (Vec2{60, 80}));
  EXPECT_NEAR(gap.Max().y, object.GetRect().Max().y, 0.1f) << "the line grows with it";

  // Searching for "cd" avoids counting the bytes of the gap character. The five bytes "cd\nef"
  // cross the line break and therefore give two boxes.
  const int start = text.GetText().find("cd");
  const std::vector<Rect> range = text.GetRangeBoxes(start, 5);
  ASSERT_EQ(range.size(), 2) << "one for each line";
  EXPECT_NEAR(range[0].x, gap.Max().x, 0.1f);
  EXPECT_NEAR(range[0].y, range[1].Max().y, 0.1f);
  EXPECT_TRUE(text.GetRangeBoxes(100, 3).empty());
}

TEST_F(TextTest, CenteredLinesHaveSimilarLengths)
{
  Text& text = Make("one two three four five six");
  // Left-aligned text fills the first line as far as possible, while centered text is balanced. If
  // there are fewer than two lines, at() throws and the test fails instead of reading past the
  // end.
  const auto difference = [&](Align align) {
    text.SetAlign(align);
    const std::vector<Rect> lines = text.GetRangeBoxes(0, text.GetText().size());
    EXPECT_EQ(lines.size(), 2);
    return lines.at(0).width - lines.at(1).width;
  };
  EXPECT_GT(difference(Align::UpperLeft), 100);
  EXPECT_LT(std::abs(difference(Align::UpperCenter)), 100);
}

TEST_F(TextTest, BestFitTakesTheLargestSizeWithoutBrokenWords)
{
  Text& text = Make("Incomprehensibilities");
  text.SetBestFit(10, 100);
  const float size = text.GetShownSize();
  EXPECT_FALSE(text.IsCut());
  EXPECT_EQ(text.CountLines(), 1);
  // Best fit has to be off for SetSize to count. One unit more than the size found must already
  // cut the word, which proves that no noticeably larger size would have fit.
  text.SetBestFit(0, 0);
  text.SetSize(size + 1);
  EXPECT_TRUE(text.IsCut());
  object.SetSize({2000, 300});
  EXPECT_FALSE(text.IsCut());
}

TEST_F(TextTest, DigitsCanAllHaveTheSameWidth)
{
  const auto width = [](const char* text, bool evenDigits) {
    const ShapedText shaped = Shape(text, *Font::Get("regular"), {.evenDigits = evenDigits});
    return BreakLines(shaped, 40, 50, 0).size.x;
  };
  EXPECT_LT(width("111", false), width("000", false));
  EXPECT_EQ(width("111", true), width("000", true));
}

TEST_F(TextTest, ChineseCharactersLookDifferentInJapanese)
{
  // Shapes the character anew at each call, so that the language set just before takes effect. The
  // code point is the same in both languages; only the glyph differs.
  const auto glyph = [] {
    const ShapedText shaped = Shape("直", *Font::Get("regular"), {});
    return shaped.glyphs.at(0).index;
  };
  Font::SetLanguage("ja");
  const std::uint32_t japanese = glyph();
  Font::SetLanguage("zh-Hans");
  EXPECT_NE(glyph(), japanese);
}

TEST_F(TextTest, DistanceFieldAtlasContainsAllRequestedGlyphs)
{
  const Font::FieldAtlas atlas = Font::Get("medium")->DrawFieldAtlas(U"0123456789").get();
  const Vec2 size(Vec2Int{atlas.pixels.width, atlas.pixels.height});
  ASSERT_EQ(atlas.glyphs.size(), 10);
  for (const Font::FieldGlyph& glyph : atlas.glyphs) {
    EXPECT_GT(glyph.advance, 0.2f);
    // Converts the glyph's share of the atlas into pixels. Both axes must have the same number of
    // pixels per unit of the box, or the glyph would be drawn stretched.
    const Vec2 pixels = glyph.uv.Size() * size;
    EXPECT_NEAR(pixels.x / glyph.box.width, pixels.y / glyph.box.height, 0.01f);
    // The distance field has high values only inside the strokes of a glyph.
    const Vec2 corner = glyph.uv.Min() * size;
    int highest = 0;
    for (int y = 0; y < pixels.y; ++y) {
      for (int x = 0; x < pixels.x; ++x)
        highest = std::max<int>(highest, *atlas.pixels.At(corner.x + x, corner.y + y));
    }
    EXPECT_GT(highest, 160);
  }
}
