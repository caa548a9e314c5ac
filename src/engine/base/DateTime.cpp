#include "engine/base/DateTime.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <iterator>

namespace engine {

using namespace std::chrono;

static constexpr std::int64_t ticksPerDay = 86400 * TimeSpan::ticksPerSecond;
static constexpr sys_days firstDay = year{1} / January / 1;
static constexpr std::int64_t lastTick =
    (sys_days(year{9999} / December / 31) - firstDay).count() * ticksPerDay + ticksPerDay - 1;
static constexpr std::array<std::string_view, 12> monthNames = {
    "January", "February", "March",     "April",   "May",      "June",
    "July",    "August",   "September", "October", "November", "December"};

static year_month_day DayOf(std::int64_t ticks)
{
  return firstDay + days(ticks / ticksPerDay);
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second)
{
  const bool isTime = hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
  if (!isTime || !IsDate(year, month, day))
    return;
  const sys_days date = std::chrono::year{year} / month / day;
  m_ticks = (date - firstDay).count() * ticksPerDay +
            (hour * 3600 + minute * 60 + second) * TimeSpan::ticksPerSecond;
}

DateTime DateTime::Max()
{
  return DateTime(lastTick);
}

bool DateTime::IsDate(int year, int month, int day)
{
  return year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 &&
         day <= DaysInMonth(year, month);
}

int DateTime::DaysInMonth(int year, int month)
{
  return int(unsigned((std::chrono::year{year} / month / last).day()));
}

static constexpr std::int64_t unixStart = (sys_days(year{1970} / January / 1) - firstDay).count() * 86400;

DateTime DateTime::FromUnixSeconds(double seconds)
{
  const double limit = double(lastTick) / TimeSpan::ticksPerSecond;
  const double clamped = std::isnan(seconds) ? 0 : std::clamp(seconds + unixStart, 0.0, limit);
  return DateTime(std::min<std::int64_t>(std::llround(clamped * 1e6) * 10, lastTick));
}

double DateTime::ToUnixSeconds() const
{
  return double(m_ticks - unixStart * TimeSpan::ticksPerSecond) / TimeSpan::ticksPerSecond;
}

int DateTime::Year() const
{
  return int(DayOf(m_ticks).year());
}

int DateTime::Month() const
{
  return int(unsigned(DayOf(m_ticks).month()));
}

int DateTime::Day() const
{
  return int(unsigned(DayOf(m_ticks).day()));
}

int DateTime::DayOfWeek() const
{
  return int(weekday(sys_days(DayOf(m_ticks))).c_encoding());
}

int DateTime::DayOfYear() const
{
  const sys_days start = DayOf(m_ticks).year() / January / 1;
  return (sys_days(DayOf(m_ticks)) - start).count() + 1;
}

DateTime DateTime::Date() const
{
  return DateTime(m_ticks - m_ticks % ticksPerDay);
}

DateTime DateTime::AddMonths(int months) const
{
  const int month = Year() * 12 + Month() - 1 + months;
  if (month < 12)
    return Min();
  if (month / 12 > 9999)
    return Max();
  const int year = month / 12, inYear = month % 12 + 1;
  return DateTime(year, inYear, std::min(Day(), DaysInMonth(year, inYear))) + TimeSpan{m_ticks % ticksPerDay};
}

DateTime DateTime::operator+(TimeSpan span) const
{
  if (span.ticks > lastTick - m_ticks)
    return Max();
  return DateTime(std::max<std::int64_t>(0, m_ticks + std::max(span.ticks, -lastTick)));
}

namespace {

// Removes and returns the first token of a date pattern: a run of one pattern letter, as "yyyy", or a single
// other character.
std::string_view TakeToken(std::string_view& pattern)
{
  const char letter = pattern[0];
  const bool isPart = std::string_view("yMdHmsf").find(letter) != std::string_view::npos;
  const auto end = isPart ? std::min(pattern.find_first_not_of(letter), pattern.size()) : 1;
  const auto token = pattern.substr(0, end);
  pattern.remove_prefix(end);
  return token;
}

std::string Padded(int number, std::size_t digits)
{
  const std::string text = std::to_string(number);
  return std::string(digits - std::min(digits, text.size()), '0') + text;
}

// Reads a number of exactly this many digits from the front of the text. With digits = 1, one or two digits
// are accepted.
bool TakeNumber(std::string_view& text, std::size_t digits, int& value)
{
  std::size_t length = 0;
  value = 0;
  while (length < text.size() && length < std::max<std::size_t>(digits, 2) && text[length] >= '0' &&
         text[length] <= '9')
    value = value * 10 + text[length++] - '0';
  text.remove_prefix(length);
  return digits == 1 ? length > 0 : length == digits;
}

bool TakeMonthName(std::string_view& text, bool isShort, int& month)
{
  for (std::size_t i = 0; i < monthNames.size(); ++i) {
    const auto name = isShort ? monthNames[i].substr(0, 3) : monthNames[i];
    if (text.starts_with(name)) {
      text.remove_prefix(name.size());
      month = int(i) + 1;
      return true;
    }
  }
  return false;
}

}  // namespace

std::string DateTime::ToString(std::string_view pattern) const
{
  std::string text;
  while (!pattern.empty()) {
    const auto token = TakeToken(pattern);
    switch (token[0]) {
      case 'y':
        text += Padded(Year(), token.size());
        break;
      case 'M':
        text += token.size() > 2 ? std::string(monthNames[Month() - 1].substr(0, token.size() == 3 ? 3 : 20))
                                 : Padded(Month(), token.size());
        break;
      case 'd':
        text += Padded(Day(), token.size());
        break;
      case 'H':
        text += Padded(Hour(), token.size());
        break;
      case 'm':
        text += Padded(Minute(), token.size());
        break;
      case 's':
        text += Padded(Second(), token.size());
        break;
      case 'f':
        text += Padded(Millisecond(), 3);
        break;
      default:
        text += token;
    }
  }
  return text;
}

bool DateTime::Parse(std::string_view text, std::string_view pattern, DateTime& value)
{
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0, millisecond = 0;
  const std::pair<char, int*> parts[] = {{'y', &year},   {'M', &month},  {'d', &day},        {'H', &hour},
                                         {'m', &minute}, {'s', &second}, {'f', &millisecond}};
  while (!pattern.empty()) {
    const auto token = TakeToken(pattern);
    const auto named = std::ranges::find(parts, token[0], &std::pair<char, int*>::first);
    int* const part = named != std::end(parts) ? named->second : nullptr;
    if (part == &month && token.size() > 2) {
      if (!TakeMonthName(text, token.size() == 3, month))
        return false;
    } else if (part) {
      if (!TakeNumber(text, token.size(), *part))
        return false;
    } else if (!text.starts_with(token)) {
      return false;
    } else {
      text.remove_prefix(token.size());
    }
  }
  const bool isTime = hour < 24 && minute < 60 && second < 60;
  if (!text.empty() || !isTime || !IsDate(year, month, day))
    return false;
  value = DateTime(year, month, day, hour, minute, second) + TimeSpan{millisecond * 10'000LL};
  return true;
}

static constexpr std::string_view filePattern = "MM/dd/yyyy HH:mm:ss";

std::string ToText(DateTime value)
{
  return value.ToString(filePattern);
}

bool FromText(std::string_view text, DateTime& value)
{
  return DateTime::Parse(text, filePattern, value);
}

}  // namespace engine
