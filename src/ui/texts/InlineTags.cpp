#include "ui/texts/InlineTags.h"

#include <algorithm>
#include <charconv>
#include <optional>

namespace vessa {

namespace {

// A tag for a picture in the text, such as <image=hint width=1.5>.
struct ImageTag {
  std::string_view name;
  float width = 1;  // width of the picture, relative to its height
};

bool IsWordCharacter(char c)
{
  return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_';
}

bool Skip(std::string_view& text, std::string_view start)
{
  if (!text.starts_with(start))
    return false;
  text.remove_prefix(start.size());
  return true;
}

// Reads the characters between < and >. Returns nothing if they aren't a valid image tag.
std::optional<ImageTag> ReadImage(std::string_view text)
{
  if (!Skip(text, "image="))
    return {};
  const auto end = std::ranges::find_if_not(text, IsWordCharacter);
  ImageTag tag{text.substr(0, end - text.begin())};
  text.remove_prefix(tag.name.size());
  if (tag.name.empty())
    return {};
  if (text.empty())
    return tag;
  const std::size_t spaces = text.find_first_not_of(" \t\n");
  if (spaces == 0 || spaces == text.npos)
    return {};
  text.remove_prefix(spaces);
  if (!Skip(text, "width="))
    return {};
  const auto [rest, error] = std::from_chars(text.begin(), text.end(), tag.width);
  if (error != std::errc() || rest != text.end() || !(tag.width > 0 && tag.width <= 20))
    return {};
  return tag;
}

// Returns the link's target, or an empty text if the tag isn't a link.
std::string_view ReadLink(std::string_view text)
{
  return Skip(text, "a href=") && text.find_first_of(" \t\n") == text.npos ? text : std::string_view();
}

}  // namespace

InlineTags InlineTags::Read(std::string_view source, float imageHeight, const std::string& linkColor)
{
  constexpr std::string_view linkEnd = "</a>";
  constexpr std::size_t longestTag = 512;
  const std::size_t lastEnd = source.rfind(linkEnd);
  InlineTags result;
  bool isInLink = false;
  for (std::size_t at = 0; at < source.size();) {
    const std::size_t tagStart = std::min(source.find('<', at), source.size());
    result.text += source.substr(at, tagStart - at);
    at = tagStart;
    const std::string_view rest = source.substr(at);
    if (isInLink && rest.starts_with(linkEnd)) {
      isInLink = false;
      result.links.back().count = int(result.text.size()) - result.links.back().firstByte;
      result.text += "</color>";
      at += linkEnd.size();
      continue;
    }
    const std::size_t length = rest.substr(0, longestTag).find('>');
    const std::string_view tag = length == rest.npos || rest.empty() ? "" : rest.substr(1, length - 1);
    const std::string_view target = isInLink || lastEnd == source.npos || at > lastEnd ? "" : ReadLink(tag);
    if (const auto image = ReadImage(tag)) {
      result.images.emplace_back(image->name);
      result.gaps.push_back({int(result.text.size()), {imageHeight * image->width, imageHeight}});
      result.text += TextGap::character;
      at += length + 1;
    } else if (!target.empty()) {
      isInLink = true;
      result.text += "<color=" + linkColor + ">";
      result.links.push_back({std::string(target), int(result.text.size())});
      at += length + 1;
    } else if (at < source.size()) {
      result.text += source[at++];
    }
  }
  return result;
}

}  // namespace vessa
