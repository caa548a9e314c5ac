#include "engine/base/Gradient.h"

#include <algorithm>
#include <charconv>

#include "engine/base/SplitList.h"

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
  for (const std::string_view part : SplitList(text)) {
    const auto colorStart = std::min(part.find('#'), part.size());
    Gradient::Key key;
    const auto [end, error] = std::from_chars(part.begin(), part.begin() + colorStart, key.at);
    if ((colorStart > 0 && (error != std::errc() || *end != ' ')) ||
        !FromText(part.substr(colorStart), key.color))
      return false;
    if (!keys.empty() && key.at <= keys.back().at)
      return false;
    keys.push_back(key);
  }
  value.keys = std::move(keys);
  return true;
}

}  // namespace engine
