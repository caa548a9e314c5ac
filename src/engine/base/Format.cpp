#include "engine/base/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

namespace {

template <class... Precision>
std::string ToDigits(std::floating_point auto number, Precision... places)
{
  char text[400];
  return {text, std::to_chars(text, std::end(text), number, std::chars_format::fixed, places...).ptr};
}

void FillUp(std::string& text, std::size_t digits)
{
  if (text.size() < digits)
    text.insert(0, digits - text.size(), '0');
}

// Writes a number by a pattern such as "00.0#": 0 is a digit that is always written, # one that is left out
// where it would be a leading or trailing zero.
std::string ByPattern(double number, std::string_view pattern)
{
  const std::size_t point = std::min(pattern.find('.'), pattern.size());
  const std::string_view places = pattern.substr(std::min(point + 1, pattern.size()));
  const std::string digits = ToDigits(std::abs(number), int(places.size()));
  std::string whole = digits.substr(0, digits.find('.'));
  std::string fraction = digits.substr(digits.size() - places.size());
  while (!fraction.empty() && fraction.back() == '0' && places[fraction.size() - 1] == '#')
    fraction.pop_back();
  if (whole == "0")
    whole.clear();
  FillUp(whole, std::ranges::count(pattern.substr(0, point), '0'));
  const bool isZero = digits.find_first_not_of("0.") == digits.npos;
  return (number < 0 && !isZero ? "-" : "") + whole + (fraction.empty() ? "" : ".") + fraction;
}

// Returns the number behind the letter of a pattern such as "D2", or -1 if the pattern has another form.
int CountAfter(char letter, std::string_view pattern)
{
  int count = 0;
  if (pattern.size() < 2 || pattern.size() > 3 || pattern[0] != letter)
    return -1;
  const auto [end, error] = std::from_chars(pattern.data() + 1, pattern.data() + pattern.size(), count);
  return error == std::errc() && end == pattern.data() + pattern.size() && count >= 0 ? count : -1;
}

bool WriteNumber(std::int64_t number, std::string_view pattern, std::string& out)
{
  const int digits = CountAfter('D', pattern);
  if (digits < 0)
    return false;
  std::string text = std::to_string(number).substr(number < 0);
  FillUp(text, digits);
  out += (number < 0 ? "-" : "") + text;
  return true;
}

bool WriteNumber(double number, std::string_view pattern, std::string& out)
{
  if (const int places = CountAfter('P', pattern); places >= 0)
    out += ToDigits(number * 100, places) + "%";
  else if (pattern.find_first_not_of("0#.") == pattern.npos && std::ranges::count(pattern, '.') <= 1)
    out += ByPattern(number, pattern);
  else
    return false;
  return true;
}

}  // namespace

bool FormatValue::Write(std::string_view pattern, std::string& out) const
{
  const auto write = [&](auto value) {
    using T = decltype(value);
    if constexpr (std::is_same_v<T, std::string_view>)
      out += value;
    else if constexpr (std::is_same_v<T, DateTime>)
      out += value.ToString(pattern.empty() ? "yyyy-MM-dd HH:mm:ss" : pattern);
    else if constexpr (std::is_integral_v<T>)
      return pattern.empty() ? (out += std::to_string(value), true)
                             : WriteNumber(value, pattern, out) || WriteNumber(double(value), pattern, out);
    else if (!std::isfinite(value) || pattern.empty())
      out += ToDigits(value);
    else
      return WriteNumber(double(value), pattern, out);
    return true;
  };
  return std::visit(write, m_value);
}

// Writes the singular or plural form by the count. "words" is "day|days" or "one day|# days", where # stands
// for the count.
static bool WriteWordFor(const FormatValue& count, std::string_view words, std::string& out)
{
  const std::size_t bar = words.find('|');
  std::string number;
  if (bar == words.npos || !count.Write("", number))
    return false;
  std::string word(number == "1" ? words.substr(0, bar) : words.substr(bar + 1));
  if (const std::size_t mark = word.find('#'); mark != word.npos)
    word.replace(mark, 1, number);
  out += word;
  return true;
}

// Writes the value for a placeholder such as "0:D2". Returns false if there is no such value or the pattern
// doesn't fit its type.
static bool WritePlaceholder(std::string_view inner, std::span<const FormatValue> values, std::string& out)
{
  const std::size_t mark = std::min(inner.find_first_of(":|"), inner.size());
  std::size_t index = 0;
  const auto [end, error] = std::from_chars(inner.data(), inner.data() + mark, index);
  if (error != std::errc() || end != inner.data() + mark || index >= values.size())
    return false;
  const std::string_view rest = inner.substr(std::min(mark + 1, inner.size()));
  return inner.substr(mark).starts_with('|') ? WriteWordFor(values[index], rest, out)
                                             : values[index].Write(rest, out);
}

std::string FormatValues(std::string_view pattern, std::span<const FormatValue> values)
{
  std::string out;
  while (!pattern.empty()) {
    const std::size_t open = std::min(pattern.find('{'), pattern.size());
    out += pattern.substr(0, open);
    pattern.remove_prefix(open);
    const std::size_t close = pattern.find('}');
    const bool isFilled =
        close != pattern.npos && WritePlaceholder(pattern.substr(1, close - 1), values, out);
    if (!isFilled)
      out += pattern.substr(0, 1);  // copies the opening brace; the search goes on behind it
    pattern.remove_prefix(std::min(isFilled ? close + 1 : 1, pattern.size()));
  }
  return out;
}

}  // namespace engine
