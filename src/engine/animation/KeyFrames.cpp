#include "engine/animation/KeyFrames.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <string>

#include "engine/base/SplitList.h"

namespace engine {

KeyFrames::Value KeyFrames::At(float time) const
{
  const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  if (next == keys.begin())
    return next == keys.end() ? Value{} : next->value;
  const Key& from = *std::prev(next);
  if (next == keys.end() || next->holds)
    return from.value;
  const float share = Apply(next->ease, (time - from.time) / (next->time - from.time));
  Value value;
  for (std::size_t i = 0; i < value.size(); ++i)
    value[i] = Lerp(from.value[i], next->value[i], share);
  return value;
}

// Reads a key such as "0.5 30 40 OutBack": time, value and an optional ease. "Hold" instead of an ease means
// that the value changes suddenly at that time.
static KeyFrames::Key ReadKey(std::string_view text, Ease usualEase, const KeyFrames::ValueReader& readValue)
{
  KeyFrames::Key key{.ease = usualEase};
  const auto timeEnd = std::min(text.find(' '), text.size());
  const auto [end, error] = std::from_chars(text.begin(), text.begin() + timeEnd, key.time);
  if (error != std::errc() || end != text.begin() + timeEnd)
    throw std::runtime_error("'" + std::string(text) + "' doesn't begin with a time");
  std::string_view value = text.substr(std::min(timeEnd + 1, text.size()));

  const auto lastSpace = value.rfind(' ');
  const std::string_view last = value.substr(lastSpace + 1);
  const auto eases = EnumeratorsOf(std::type_identity<Ease>{});
  const auto ease = std::ranges::find(eases, last, &Enumerator::name);
  key.holds = last == "Hold";
  if (ease != eases.end())
    key.ease = Ease(ease->value);
  if ((ease != eases.end() || key.holds) && lastSpace != value.npos)
    value = value.substr(0, lastSpace);
  if (!readValue(value, key.value))
    throw std::runtime_error("'" + std::string(text) + "' has an invalid value or an unknown ease");
  return key;
}

KeyFrames KeyFrames::Read(std::string_view text, Ease usualEase, const ValueReader& readValue)
{
  KeyFrames frames;
  for (const std::string_view part : SplitList(text)) {
    const Key key = ReadKey(part, usualEase, readValue);
    if (!frames.keys.empty() && frames.keys.back().time >= key.time)
      throw std::runtime_error("'" + std::string(part) + "' doesn't come after the key before it");
    frames.keys.push_back(key);
  }
  return frames;
}

bool KeyFrames::ReadNumber(std::string_view text, Value& value)
{
  const auto [end, error] = std::from_chars(text.begin(), text.end(), value[0]);
  return error == std::errc() && end == text.end();
}

bool KeyFrames::ReadVector(std::string_view text, Value& value)
{
  Vec2 vector;
  if (!FromText(text, vector))
    return false;
  value = {vector.x, vector.y};
  return true;
}

bool KeyFrames::ReadColor(std::string_view text, Value& value)
{
  Color color;
  if (!FromText(text, color))
    return false;
  value = {color.r, color.g, color.b, color.a};
  return true;
}

}  // namespace engine
