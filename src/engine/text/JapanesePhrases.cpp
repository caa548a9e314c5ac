#include "engine/text/JapanesePhrases.h"

#include <algorithm>

namespace engine {

namespace {

bool IsHiragana(char32_t c)
{
  return c >= U'ぁ' && c <= U'ゖ';
}

bool IsKatakana(char32_t c)
{
  return (c >= U'ァ' && c <= U'ヿ' && c != U'・') || (c >= U'ｦ' && c <= U'ﾟ');
}

bool IsHan(char32_t c)
{
  return (c >= U'一' && c <= U'鿿') || c == U'々' || c == U'〇';
}

bool Contains(std::u32string_view set, char32_t c)
{
  return set.find(c) != set.npos;
}

// Words in hiragana that begin a new phrase if a particle stands before them.
constexpr std::u32string_view beginnings[] = {
    U"ここ",   U"そこ",   U"どこ",     U"これ",     U"それ",     U"どれ",     U"この",
    U"その",   U"どの",   U"こちら",   U"そちら",   U"どちら",   U"あなた",   U"みんな",
    U"だれ",   U"ひと",   U"ほか",     U"いつ",     U"いっしょ", U"いちばん", U"すべて",
    U"すぐ",   U"ずっと", U"そのまま", U"たくさん", U"ちょうど", U"ちょっと", U"とても",
    U"はじめ", U"まだ",   U"もう",     U"もっと",   U"ゆっくり", U"できる",   U"できま",
    U"ある",   U"あり",   U"なりま",   U"なる",     U"いい",     U"よい",     U"もらえ"};

// Beginnings that stay together with the word after them: "気に入り", "まん中", "もう一度".
constexpr std::u32string_view firstHalves[] = {U"気に", U"まん", U"もう"};

// Whether a new phrase begins at "rest", in the middle of hiragana. "last" is the letter before.
bool BeginsWord(char32_t last, std::u32string_view rest)
{
  // Whether the first letter of "rest" stands alone, such as "ね" in "ね」".
  const bool isSingle = rest.size() < 2 || !(IsHiragana(rest[1]) || IsHan(rest[1]));
  if (last == U'を')
    return !isSingle;
  if (Contains(U"てで", last) && rest.starts_with(U"ください"))
    return true;
  return Contains(U"はがにでともへの", last) &&
         std::ranges::any_of(beginnings, [&](auto word) { return rest.starts_with(word); });
}

// Whether a phrase ends before text[at]. The last phrase ended before text[start].
bool EndsPhrase(std::u32string_view text, std::size_t start, std::size_t at)
{
  const char32_t last = text[at - 1], next = text[at];
  const std::u32string_view former = text.substr(start, at - start), rest = text.substr(at);
  const bool isOpening = Contains(U"「『（【“", next);
  if (Contains(U"」』）】”", last))
    return isOpening || !IsHiragana(next);
  if (isOpening || Contains(U"、。，！？…：；・", last))
    return true;
  // The polite prefix "お" belongs to the word after it.
  if (next == U'お' && rest.size() > 1 && IsHan(rest[1]))
    return true;
  if (!IsHiragana(last) || last == U'お' || last == U'っ' ||
      std::ranges::any_of(firstHalves, [&](auto half) { return former.ends_with(half); }))
    return false;
  if (IsHiragana(next))
    return BeginsWord(last, rest) && former.size() > 1;
  // A change of script usually begins a new word. But "塗り" belongs to a following "絵", and a word of one
  // or two hiragana stays with the next word.
  const std::size_t tail =
      std::ranges::find_if_not(former.rbegin(), former.rend(), IsHiragana) - former.rbegin();
  if (tail == former.size())
    return tail > 2;
  return !(tail == 1 && IsHan(next) && !IsKatakana(former[former.size() - 2]) &&
           Contains(U"いかきしちつびみりぎえけげせべめれ", last));
}

bool IsWithinWord(char32_t last, char32_t next)
{
  return IsHan(last) ? IsHan(next) || IsHiragana(next) : IsKatakana(last) && IsKatakana(next);
}

}  // namespace

void KeepJapanesePhrases(std::u32string_view text, std::span<LineBreak> breaks)
{
  if (std::ranges::none_of(text, [](char32_t c) { return IsHiragana(c) || IsKatakana(c); }))
    return;
  std::size_t start = 0;
  for (std::size_t at = 1; at < text.size(); ++at) {
    LineBreak& before = breaks[at - 1];
    if (before == LineBreak::Allowed && !IsBreakingSpace(text[at - 1]) && !EndsPhrase(text, start, at))
      before = IsWithinWord(text[at - 1], text[at]) ? LineBreak::Never : LineBreak::Weak;
    if (before == LineBreak::Allowed || before == LineBreak::Always)
      start = at;
  }
}

}  // namespace engine
