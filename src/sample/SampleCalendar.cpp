#include "sample/SampleCalendar.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "framework/time/Easter.h"
#include "framework/tools/ParseHelper.h"
#include "sample/SampleContent.h"

namespace vessa {

namespace {

// A part of the year with its own pictures. In the table, a short season comes before the long one that
// contains it, because it has fewer days to choose from.
struct Season {
  std::string_view name;
  YearlyDay first;
  int length;
  // first holiday, in days after the season's start, and number of holidays; holidays get their pictures
  // first
  int feast = 0, feastDays = 0;
};
constexpr Season seasons[] = {{"valentine", {208}, 7, 6, 1},
                              {"newyear", {1228}, 8, 3, 1},
                              {"halloween", {1018}, 14, 13, 1},
                              {"carnival", {-58, true}, 12, 10, 1},
                              {"christmas", {1201}, 26, 23, 2},
                              {"easter", {-14, true}, 22, 14, 2},
                              {"autumn", {915}, 70},
                              {"winter", {1201}, 90},
                              {"spring", {301}, 90},
                              {"summer", {601}, 90}};

const Season* FindSeason(const std::string& name)
{
  const auto season = std::ranges::find(seasons, name, &Season::name);
  return season == std::end(seasons) ? nullptr : season;
}

// Returns a date as a readable number: 24 December is 1224.
int NumberOf(DateTime day)
{
  return day.Month() * 100 + day.Day();
}

YearlyDay GetDay(const Season& season, int number)
{
  constexpr int anyYear = 2025;  // any year without a leap day
  if (season.first.isFromEaster)
    return {season.first.number + number, true};
  return {NumberOf(season.first.In(anyYear).AddDays(number))};
}

// Distributes the daily pictures over as many cycles as they fill, each in the order of the lists. So every
// picture has about the same distance between its turn and its day in the lists. Surplus pictures are left
// out.
std::vector<int> SpreadOverRounds(std::vector<int> pictures, int cycle)
{
  const int count = int(pictures.size()), rounds = count / cycle;
  if (rounds < 2)
    return pictures;
  std::vector<int> turns;
  for (int round = 0; round < rounds; ++round) {
    for (int day = 0; day < cycle; ++day)
      turns.push_back(pictures[(day * rounds + round) * count / (rounds * cycle)]);
  }
  return turns;
}

// Gives each picture of a season its day in that season, the same every year. Each picture that can be a
// daily one gets a day of its own, and appears in the lists a week before, but not before the season.
// Holidays get the last of these pictures.
void SpreadOverSeason(const Season& season, std::vector<SamplePicture>& pictures,
                      std::map<YearlyDay, int>& days)
{
  constexpr int lead = 7;
  std::vector<int> daily;
  // all other pictures, each with the number of its group; the pieces of a jigsaw are one group and stay
  // together
  std::vector<std::pair<int, SamplePicture*>> others;
  int groups = 0;
  std::string lastJigsaw;
  for (int i = 0; i < int(pictures.size()); ++i) {
    if (pictures[i].season != season.name)
      continue;
    if (pictures[i].isDaily) {
      daily.push_back(i);
      continue;
    }
    const std::string& jigsaw = pictures[i].record["picJigsawId"].GetText();
    if (jigsaw.empty() || std::exchange(lastJigsaw, jigsaw) != jigsaw)
      ++groups;
    others.emplace_back(groups - 1, &pictures[i]);
  }
  const auto spread = [&](int i, int count) { return season.length * (2 * i + 1) / (2 * count); };
  const int count = int(daily.size());
  for (int i = count - 1; i >= 0; --i) {
    const int dayOfFeast = count - 1 - i;
    int day = dayOfFeast < season.feastDays ? season.feast + dayOfFeast : spread(i, count);
    for (int tries = 0; !days.emplace(GetDay(season, day), daily[i]).second; ++tries) {
      if (tries == season.length)
        throw std::runtime_error("there are more daily pictures than days in the season " +
                                 std::string(season.name));
      day = (day + 1) % season.length;
    }
    pictures[daily[i]].dayInLists = GetDay(season, std::max(0, day - lead));
  }
  for (const auto& [group, picture] : others)
    picture->dayInLists = GetDay(season, spread(group, groups));
}

}  // namespace

DateTime YearlyDay::In(int year) const
{
  return isFromEaster ? GetEaster(year).AddDays(number) : DateTime(year, number / 100, number % 100);
}

DateTime YearlyDay::FindLast(DateTime today) const
{
  const DateTime day = In(today.Year());
  return day <= today ? day : In(today.Year() - 1);
}

std::string ResolveDay(const std::string& text, DateTime today)
{
  constexpr std::string_view lastMark = "last ", todayMark = "today";
  constexpr std::size_t dateLength = 5;
  DateTime day = today;
  std::size_t read = todayMark.size();
  if (text.starts_with(lastMark) && DateTime::Parse(text.substr(lastMark.size(), dateLength), "MM-dd", day)) {
    day = YearlyDay{NumberOf(day)}.FindLast(today);
    read = lastMark.size() + dateLength;
  } else if (!text.starts_with(todayMark)) {
    return text;
  }
  constexpr int none = std::numeric_limits<int>::min();
  const int days = text.size() == read ? 0 : ParseHelper::TryParseInt(text.substr(read), none);
  return days == none ? text : day.AddDays(days).ToString("yyyyMMdd");
}

void SampleCalendar::Spread(std::vector<SamplePicture>& pictures)
{
  std::vector<int> daily;
  for (int i = 0; i < int(pictures.size()); ++i) {
    const SamplePicture& picture = pictures[i];
    m_cycle = std::max(m_cycle, picture.day + 1);
    if (!picture.season.empty() && !FindSeason(picture.season))
      throw std::runtime_error("The picture " + picture.name + ": no season is called " + picture.season);
    if (picture.isDaily && picture.season.empty())
      daily.push_back(i);
  }
  std::ranges::stable_sort(daily, {}, [&](int i) { return pictures[i].day; });
  m_dailyOnes = SpreadOverRounds(std::move(daily), m_cycle);
  m_seasonalOnes.clear();
  for (const Season& season : seasons)
    SpreadOverSeason(season, pictures, m_seasonalOnes);
}

DateTime SampleCalendar::GetDate(const SamplePicture& picture, DateTime today) const
{
  if (picture.dayInLists)
    return picture.dayInLists->FindLast(today);
  const int age = ((today - DateTime()).Days() - picture.day) % m_cycle;
  return today.Date().AddDays(-(age < 0 ? age + m_cycle : age));
}

bool SampleCalendar::SuitsDay(const SamplePicture& picture, DateTime day)
{
  const Season* const season = FindSeason(picture.season);
  return !season || day.Date() < season->first.FindLast(day).AddDays(season->length);
}

std::optional<int> SampleCalendar::FindOfDay(DateTime day) const
{
  const auto find = [&](YearlyDay wanted) {
    const auto found = m_seasonalOnes.find(wanted);
    return found == m_seasonalOnes.end() ? std::nullopt : std::optional(found->second);
  };
  const auto findMoving = [&](DateTime date) {
    return find({(date.Date() - GetEaster(date.Year())).Days(), true});
  };
  if (const auto moving = findMoving(day))
    return moving;
  // If a picture that moves with Easter takes the day of another seasonal picture, the latter is shown on the
  // next day, unless that day has a picture of its own.
  DateTime wanted = day;
  do {
    if (const auto fixed = find({NumberOf(wanted)}))
      return fixed;
    wanted = wanted.AddDays(-1);
  } while (findMoving(wanted));
  // Moves a picture's turn half a cycle away from the day on which the lists show it as new.
  const int count = int(m_dailyOnes.size()), turn = (day - DateTime()).Days() + std::min(count, m_cycle) / 2;
  return count == 0 ? std::nullopt : std::optional(m_dailyOnes[turn % count]);
}

}  // namespace vessa
