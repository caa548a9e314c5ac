#include "engine/text/LineBreaks.h"

#include <hb.h>

namespace engine {

bool IsBreakingSpace(char32_t c)
{
  return c == ' ' || c == '\t' || c == 0x3000 || (c >= 0x2000 && c <= 0x200B && c != 0x2007);
}

bool IsEastAsian(char32_t c)
{
  return (c >= 0x2E80 && c <= 0xA4CF) || (c >= 0xF900 && c <= 0xFAFF) || (c >= 0xFE30 && c <= 0xFE4F) ||
         (c >= 0xFF00 && c <= 0xFFEF) || (c >= 0x20000 && c <= 0x3FFFF);
}

static hb_unicode_general_category_t CategoryOf(char32_t c)
{
  return hb_unicode_general_category(hb_unicode_funcs_get_default(), c);
}

static bool IsLetter(char32_t c)
{
  const auto category = CategoryOf(c);
  return category >= HB_UNICODE_GENERAL_CATEGORY_LOWERCASE_LETTER &&
         category <= HB_UNICODE_GENERAL_CATEGORY_UPPERCASE_LETTER;
}

// Whether the character must not stand at the start of a line: closing marks, small kana, and signs that
// lengthen or repeat a letter.
static bool ClingsToFormer(char32_t c)
{
  const auto category = CategoryOf(c);
  if (category == HB_UNICODE_GENERAL_CATEGORY_CLOSE_PUNCTUATION ||
      category == HB_UNICODE_GENERAL_CATEGORY_FINAL_PUNCTUATION)
    return true;
  constexpr std::u32string_view others =
      U"!%),.:;?]}"
      U"¢°’”‰′″℃、。々〻ぁぃぅぇぉっゃゅょゎゕゖ゛゜ゝゞ・ァィゥェォッャュョヮ"
      U"ヵヶーヽヾ！％），．：；？］｝"
      U"～…‥";
  return others.find(c) != others.npos;
}

static bool ClingsToNext(char32_t c)
{
  const auto category = CategoryOf(c);
  return category == HB_UNICODE_GENERAL_CATEGORY_OPEN_PUNCTUATION ||
         category == HB_UNICODE_GENERAL_CATEGORY_INITIAL_PUNCTUATION || c == U'￥' || c == U'＄' || c == U'№';
}

LineBreak FindBreakBetween(char32_t c, char32_t next)
{
  if (c == '\n')
    return LineBreak::Always;
  if (next == '\n' || IsBreakingSpace(next))
    return LineBreak::Never;
  // After a space, only these marks stay with the word before them. French puts a space before punctuation,
  // and numbers have one before "%" or "€".
  constexpr std::u32string_view setApart = U"!?:;»%€";
  if (IsBreakingSpace(c))
    return setApart.find(next) != setApart.npos ? LineBreak::Never : LineBreak::Allowed;
  constexpr std::u32string_view glue = U"\u00A0\u2007\u202F\u2060\uFEFF";
  if (glue.find(c) != glue.npos || glue.find(next) != glue.npos)
    return LineBreak::Never;
  if (IsEastAsian(c) || IsEastAsian(next))
    return ClingsToNext(c) || ClingsToFormer(next) ? LineBreak::Never : LineBreak::Allowed;
  // Allows a break after a hyphen, dash or slash if a letter follows, so not within numbers.
  constexpr std::u32string_view joints = U"-/\u2010\u2013\u2014";
  if (joints.find(c) != joints.npos && IsLetter(next))
    return LineBreak::Allowed;
  return LineBreak::Never;
}

}  // namespace engine
