/*
 * Sorts characters into five kinds and treats an unbroken run of one kind as a word. FindWordAt()
 * widens a position in both directions, while FindWordBefore() and FindWordAfter() also pass over
 * blanks to jump between words. Positions are byte offsets in UTF-8 text and must lie at the start
 * of a character or at the end of the text.
 */
#include "engine/text/WordBounds.h"

#include <hb.h>

#include "engine/base/Utf8.h"
#include "engine/text/LineBreaks.h"

namespace engine {

namespace {

enum class CharacterKind { Blank, Letter, Kana, Han, Sign };

CharacterKind KindOf(char32_t c)
{
  if (c <= ' ' || c == 0xA0 || IsBreakingSpace(c))
    return CharacterKind::Blank;
  const auto category = hb_unicode_general_category(hb_unicode_funcs_get_default(), c);
  // Keeps "don't" and "a_b" in one piece. By their category, these characters would be signs and
  // split the word.
  const bool joins = c == '\'' || c == U'’' || c == '_';
  // Letters include combining marks and digits.
  const bool isLetter = joins || (category >= HB_UNICODE_GENERAL_CATEGORY_LOWERCASE_LETTER &&
                                  category <= HB_UNICODE_GENERAL_CATEGORY_OTHER_NUMBER);
  if (!isLetter)
    return CharacterKind::Sign;
  if (!IsEastAsian(c))
    return CharacterKind::Letter;
  return c >= 0x3040 && c <= 0x30FF ? CharacterKind::Kana : CharacterKind::Han;
}

CharacterKind KindAt(std::string_view text, int byte)
{
  return KindOf(utf8::ReadCharacter(text.substr(byte)).code);
}

int Next(std::string_view text, int byte)
{
  return byte + utf8::ReadCharacter(text.substr(byte)).length;
}

int Former(std::string_view text, int byte)
{
  // Steps back over UTF-8 continuation bytes (10xxxxxx) to the first byte of a character. Callers
  // make sure that "byte" is above 0.
  do {
    --byte;
  } while (byte > 0 && (text[byte] & 0xC0) == 0x80);
  return byte;
}

int FindStart(std::string_view text, int byte, CharacterKind kind)
{
  while (byte > 0 && KindAt(text, Former(text, byte)) == kind)
    byte = Former(text, byte);
  return byte;
}

int FindEnd(std::string_view text, int byte, CharacterKind kind)
{
  while (byte < int(text.size()) && KindAt(text, byte) == kind)
    byte = Next(text, byte);
  return byte;
}

}  // namespace

WordBounds FindWordAt(std::string_view text, int byte)
{
  if (text.empty())
    return {};
  // At the end of the text or on a blank, the character before it counts: in "ab cd", position 2
  // gives the range 0 to 2.
  const bool isBehind = byte == int(text.size()) || (byte > 0 && KindAt(text, byte) == CharacterKind::Blank);
  const int inside = isBehind ? Former(text, byte) : byte;
  const CharacterKind kind = KindAt(text, inside);
  return {FindStart(text, inside, kind), FindEnd(text, inside, kind)};
}

int FindWordBefore(std::string_view text, int byte)
{
  byte = FindStart(text, byte, CharacterKind::Blank);
  return byte == 0 ? 0 : FindStart(text, byte, KindAt(text, Former(text, byte)));
}

int FindWordAfter(std::string_view text, int byte)
{
  if (byte < int(text.size()))
    byte = FindEnd(text, byte, KindAt(text, byte));
  return FindEnd(text, byte, CharacterKind::Blank);
}

}  // namespace engine
