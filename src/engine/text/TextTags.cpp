/*
 * Finds the tags for bold, slanted and coloured text and returns, in text order, only those that
 * have a partner. FindTags() tries each "<", lets ReadTag() judge what stands before the next ">",
 * and pairs each closing tag with the latest open one of its kind. Callers can therefore undo a
 * style at a closing tag without checking that it was begun.
 */
#include "engine/text/TextTags.h"

#include <optional>

#include "engine/drawing/Styles.h"

namespace engine {

static bool ReadColor(std::string_view text, StyleColor& color)
{
  const struct {
    std::string_view name;
    Color color;
  } common[] = {{"black", {0, 0, 0, 1}},    {"white", {1, 1, 1, 1}}, {"red", {1, 0, 0, 1}},
                {"green", {0, 0.5f, 0, 1}}, {"blue", {0, 0, 1, 1}},  {"yellow", {1, 1, 0, 1}}};
  for (const auto& [name, value] : common) {
    if (text == name) {
      color = value;
      return true;
    }
  }
  // Text that can't be read as it stands is tried again with "@" in front.
  return FromText(text, color) || FromText('@' + std::string(text), color);
}

// Reads the text between "<" and ">". Returns nothing if it is no known tag.
static std::optional<TextTag> ReadTag(std::string_view text)
{
  using Kind = TextTag::Kind;
  constexpr std::string_view color = "color=";
  TextTag tag{};
  tag.closes = text.starts_with('/');
  if (text == "b" || text == "/b")
    tag.kind = Kind::Bold;
  else if (text == "i" || text == "/i")
    tag.kind = Kind::Slanted;
  else if (text == "/color" || (text.starts_with(color) && ReadColor(text.substr(color.size()), tag.color)))
    tag.kind = Kind::Color;
  else
    return {};
  return tag;
}

std::vector<TextTag> FindTags(std::string_view text)
{
  std::vector<TextTag> tags;
  std::vector<bool> isMatched;
  // Each kind has its own stack, so tags may overlap: in "<b><i></b></i>" all four match.
  std::vector<int> open[3];
  for (std::size_t at = text.find('<'); at != text.npos; at = text.find('<', at + 1)) {
    constexpr std::size_t longest = 64;
    // The length counts from "<": for "<b>" it is 2, and the tag ends 3 bytes after its start.
    const std::size_t length = text.substr(at, longest).find('>');
    const auto tag = length == text.npos ? std::nullopt : ReadTag(text.substr(at + 1, length - 1));
    if (!tag)
      continue;
    const int index = tags.size();
    tags.push_back(*tag);
    tags.back().byte = at;
    tags.back().end = at + length + 1;
    isMatched.push_back(false);
    std::vector<int>& waiting = open[int(tag->kind)];
    if (!tag->closes) {
      waiting.push_back(index);
    } else if (!waiting.empty()) {
      isMatched[waiting.back()] = isMatched[index] = true;
      waiting.pop_back();
    }
  }
  // Moves the matched tags forward in place, which is possible because "kept" never overtakes "i".
  int kept = 0;
  for (std::size_t i = 0; i < tags.size(); ++i) {
    if (isMatched[i])
      tags[kept++] = tags[i];
  }
  tags.resize(kept);
  return tags;
}

}  // namespace engine
