#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// A duration in ticks of 100 ns.
struct TimeSpan {
  static constexpr std::int64_t ticksPerSecond = 10'000'000;

  std::int64_t ticks = 0;

  static constexpr TimeSpan FromSeconds(double seconds) { return {std::int64_t(seconds * ticksPerSecond)}; }
  static constexpr TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
  static constexpr TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
  static constexpr TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }
  double TotalSeconds() const { return double(ticks) / ticksPerSecond; }
  double TotalMinutes() const { return TotalSeconds() / 60; }
  double TotalHours() const { return TotalSeconds() / 3600; }
  double TotalDays() const { return TotalSeconds() / 86400; }
  // Parts of the duration, as in "3 days, 04:05:06". All are negative or 0 for a negative duration.
  int Days() const { return int(ticks / ticksPerSecond / 86400); }
  int Hours() const { return int(ticks / ticksPerSecond / 3600 % 24); }
  int Minutes() const { return int(ticks / ticksPerSecond / 60 % 60); }
  int Seconds() const { return int(ticks / ticksPerSecond % 60); }

  TimeSpan operator+(TimeSpan o) const { return {ticks + o.ticks}; }
  TimeSpan operator-(TimeSpan o) const { return {ticks - o.ticks}; }
  auto operator<=>(const TimeSpan&) const = default;
};

// A date and time of day without a time zone, in ticks of 100 ns since the start of year 1. Results outside
// the years 1 to 9999 are clamped to that range.
class DateTime {
public:
  constexpr DateTime() = default;  // the smallest date, Min()
  constexpr explicit DateTime(std::int64_t ticks) : m_ticks(ticks) {}
  // An invalid date or time gives Min().
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static DateTime Min() { return DateTime(); }
  static DateTime Max();
  static DateTime FromUnixSeconds(double seconds);  // converts seconds since 1970 UTC to a date in UTC
  static bool IsDate(int year, int month, int day);
  static int DaysInMonth(int year, int month);

  std::int64_t Ticks() const { return m_ticks; }
  double ToUnixSeconds() const;
  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return int(m_ticks / TimeSpan::ticksPerSecond / 3600 % 24); }
  int Minute() const { return int(m_ticks / TimeSpan::ticksPerSecond / 60 % 60); }
  int Second() const { return int(m_ticks / TimeSpan::ticksPerSecond % 60); }
  int Millisecond() const { return int(m_ticks / 10'000 % 1000); }
  int DayOfWeek() const;  // day of the week, from 0 (Sunday) to 6
  int DayOfYear() const;  // day of the year, from 1 to 366
  DateTime Date() const;  // returns midnight at the start of this day

  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
  DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
  DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
  DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
  DateTime AddMonths(int months) const;  // if the new month is too short for the day, returns its last day

  DateTime operator+(TimeSpan span) const;
  DateTime operator-(TimeSpan span) const { return *this + TimeSpan{-span.ticks}; }
  TimeSpan operator-(DateTime o) const { return {m_ticks - o.m_ticks}; }
  auto operator<=>(const DateTime&) const = default;

  // Writes the date by a pattern: y, M, d, H, m and s stand for year, month, day, hour, minute and second.
  // The number of equal letters is the minimum number of digits. "fff" are milliseconds, "MMM" is Jan and
  // "MMMM" January. Other characters are copied.
  std::string ToString(std::string_view pattern) const;
  // Reads a date by a pattern of ToString(). Returns false and leaves the value unchanged if the text doesn't
  // match or the date doesn't exist.
  static bool Parse(std::string_view text, std::string_view pattern, DateTime& value);

private:
  std::int64_t m_ticks = 0;
};

// Date format in files: MM/dd/yyyy HH:mm:ss.
std::string ToText(DateTime value);
bool FromText(std::string_view text, DateTime& value);

}  // namespace engine
