#include "pictures/Arrangement.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <map>
#include <sstream>

#include "pictures/Colour.h"

namespace pictures {

namespace {

constexpr int easyRooms = 80;
constexpr int fewestDailyRooms = 50, mostDailyRooms = 300;
constexpr int costlyEvery = 6;

// A single picture, or all pieces of a jigsaw.
using Group = std::vector<ListedPicture>;

std::vector<Group> GroupPieces(std::vector<ListedPicture> entries)
{
  std::vector<Group> groups;
  for (ListedPicture& entry : entries) {
    const bool belongsToLast =
        !entry.picJigsawId.empty() && !groups.empty() && groups.back()[0].picJigsawId == entry.picJigsawId;
    if (!belongsToLast)
      groups.emplace_back();
    groups.back().push_back(std::move(entry));
  }
  return groups;
}

// Whether the picture is quick to paint, fits any time of the year, and is neither a jigsaw nor a wallpaper.
bool IsEasy(const Group& group)
{
  return group[0].appearance.rooms < easyRooms && group[0].season.empty() && group[0].picType < 2;
}

// Whether a word of one name occurs in the other name, as in "balloon-ride" and "sky-of-balloons-1".
bool HaveLikeNames(const std::string& one, const std::string& other)
{
  constexpr std::size_t shortest = 3;
  std::istringstream words(one);
  for (std::string word; std::getline(words, word, '-');) {
    if (word.size() >= shortest && other.find(word) != std::string::npos)
      return true;
  }
  return false;
}

// Returns how similar two neighbouring pictures would look. Higher numbers are worse.
float Likeness(const CatalogueEntry& one, const CatalogueEntry& other)
{
  Colour a, b;
  ReadColour(one.appearance.colour, a);
  ReadColour(other.appearance.colour, b);
  const float nearness = std::max(0.f, 30 - Difference(ToneOf(a), ToneOf(b)));
  const bool showTheSame = one.appearance.scene == other.appearance.scene ||
                           HaveLikeNames(one.picName, other.picName) ||
                           HaveLikeNames(other.picName, one.picName);
  return (one.picClass == other.picClass ? 30 : 0) + (showTheSame ? 60 : 0) + nearness * nearness / 10;
}

// Returns the index of the picture that differs most from those placed last. The last three count fully,
// since they are neighbours in lists with two or three columns; earlier ones count less and less. Scenes with
// many pictures left are preferred, as they would pile up at the end otherwise. If possible, a day doesn't
// begin with a jigsaw, which would fill the screen, and its second picture is an easy one.
std::size_t ChooseNext(const std::vector<Group>& left, const std::vector<Group>& placed, int placeInDay)
{
  constexpr std::size_t reach = 8, touching = 3;
  std::map<std::string, int> countOfScene;
  for (const Group& group : left)
    countOfScene[group[0].appearance.scene]++;
  std::size_t best = 0;
  float least = std::numeric_limits<float>::max();
  for (std::size_t i = 0; i < left.size(); i++) {
    float likeness = (placeInDay == 1) == IsEasy(left[i]) ? 0 : 1000;
    if (placeInDay == 0 && !left[i][0].picJigsawId.empty())
      likeness += 1000;
    likeness -= 200.f * countOfScene[left[i][0].appearance.scene] / left.size();
    for (std::size_t back = 1; back <= std::min(reach, placed.size()); back++)
      likeness += Likeness(left[i][0], placed[placed.size() - back][0]) / (back <= touching ? 1 : back);
    if (likeness < least) {
      least = likeness;
      best = i;
    }
  }
  return best;
}

// Chooses the best next picture and moves it from `left` to `placed`.
const Group& PlaceNext(std::vector<Group>& left, std::vector<Group>& placed, int placeInDay)
{
  const std::size_t next = ChooseNext(left, placed, placeInDay);
  placed.push_back(std::move(left[next]));
  left.erase(left.begin() + next);
  return placed.back();
}

// Whether the picture can be the picture of a day: it must be neither very long nor very short, and neither a
// jigsaw nor a wallpaper.
bool SuitsDay(const Group& group)
{
  const int rooms = group[0].appearance.rooms;
  return group[0].picType < 2 && rooms >= fewestDailyRooms && rooms <= mostDailyRooms;
}

void List(const Group& group, int place, int day, bool isDaily, bool isFirst,
          std::vector<ListedPicture>& result)
{
  for (ListedPicture entry : group) {
    entry.day = day;
    entry.isDaily = isDaily && entry.picType < 2;
    if (place % costlyEvery == costlyEvery - 1 && !isFirst && !entry.isFree)
      entry.picUnlockType = '1';  // unlocked by watching a video
    result.push_back(std::move(entry));
  }
}

// Inserts a picture marked as later where it differs most from its neighbours, on a day that has no other
// such picture. It is never the first one of a day.
void Join(ListedPicture entry, std::vector<ListedPicture>& list)
{
  constexpr int touching = 3;
  const int size = int(list.size());
  int best = size;
  float least = std::numeric_limits<float>::max();
  for (int place = 1; place <= size; place++) {
    const ListedPicture& before = list[place - 1];
    const bool isInside =
        place < size && !before.picJigsawId.empty() && before.picJigsawId == list[place].picJigsawId;
    const bool isTaken = std::ranges::any_of(
        list, [&](const ListedPicture& other) { return other.isLater && other.day == before.day; });
    if (!before.season.empty() || isInside || isTaken)
      continue;
    float likeness = 0;
    for (int i = std::max(0, place - touching); i < std::min(place + touching, size); i++)
      likeness += Likeness(entry, list[i]);
    if (likeness < least) {
      least = likeness;
      best = place;
    }
  }
  entry.day = list[best - 1].day;
  list.insert(list.begin() + best, std::move(entry));
}

}  // namespace

std::vector<ListedPicture> ArrangeByDays(std::vector<ListedPicture> entries)
{
  const auto later = std::ranges::stable_partition(entries, std::logical_not(), &ListedPicture::isLater);
  const std::vector<ListedPicture> laterOnes(later.begin(), later.end());
  entries.erase(later.begin(), later.end());
  std::vector<Group> left = GroupPieces(std::move(entries)), ofSeasons, placed;
  std::vector<ListedPicture> result;

  // Seasonal pictures are arranged separately, because their day here has no meaning: the sample server shows
  // them on days of their season. None of them costs a video.
  const auto hasSeason = [](const Group& group) { return !group[0].season.empty(); };
  std::ranges::copy_if(left, std::back_inserter(ofSeasons), hasSeason);
  std::erase_if(left, hasSeason);
  for (int place = 0; !ofSeasons.empty(); place++) {
    List(PlaceNext(ofSeasons, placed, 0), place, 0, true, true, result);
  }

  const int count = int(left.size()),
            days = std::max<int>(1, std::count_if(left.begin(), left.end(), IsEasy));
  for (int day = 0; day < days; day++) {
    const int first = count * day / days;
    for (int place = first; place < count * (day + 1) / days; place++) {
      const Group& next = PlaceNext(left, placed, place - first);
      // days count backwards, since lists show the newest pictures first
      List(next, place, days - 1 - day, SuitsDay(next), place == first, result);
    }
  }
  for (const ListedPicture& entry : laterOnes)
    Join(entry, result);
  return result;
}

}  // namespace pictures
