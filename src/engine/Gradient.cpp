#include "engine/Gradient.h"

#include <algorithm>
#include <charconv>

namespace engine {

Color Gradient::At(float share) const
{
  if (keys.empty())
    return {};
  const auto next = std::ranges::upper_bound(keys, share, {}, &Key::at);
  if (next == keys.begin())
    return next->color;
  const Key& from = *std::prev(next);
  return next == keys.end() ? from.color
                            : Lerp(from.color, next->color, (share - from.at) / (next->at - from.at));
}

bool FromText(std::string_view text, Gradient& value)
{
  std::vector<Gradient::Key> keys;
  while (!text.empty()) {
    const auto comma = std::min(text.find(','), text.size());
    const std::string_view part = text.substr(0, comma);
    const auto hash = std::min(part.find('#'), part.size());
    Gradient::Key key;
    if (hash > 0) {
      const auto [end, error] = std::from_chars(part.begin(), part.end(), key.at);
      if (error != std::errc() || *end != ' ')
        return false;
    }
    if (!FromText(part.substr(hash), key.color) || (!keys.empty() && key.at <= keys.back().at))
      return false;
    keys.push_back(key);
    text.remove_prefix(std::min(text.size(), comma + 1));
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
  }
  value.keys = std::move(keys);
  return true;
}

}  // namespace engine
