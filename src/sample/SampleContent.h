#pragma once

#include <compare>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/DateTime.h"
#include "engine/Json.h"
#include "framework/Engine.h"

namespace vessa {

struct SampleClass {
  int id = 0;
  std::string name;
};
REFLECT(SampleClass, id, name)

// A day that each year has: a date, or so many days after Easter Sunday, for feasts that move with it.
struct YearlyDay {
  int number = 0;  // 1224 is 24 December
  bool isFromEaster = false;

  DateTime In(int year) const;
  DateTime FindLast(DateTime today) const;  // the latest one up to today
  auto operator<=>(const YearlyDay&) const = default;
};

// A picture of the catalogue. Its record is what clients get, but for the date.
struct SamplePicture {
  JsonValue record;
  std::string name;
  std::string className;
  int day = 0;                          // of the cycle, on which it appears; higher ones are newer
  bool isDaily = false;                 // it takes its turn as picture of the day
  bool isListed = true;                 // or it is given by its name alone
  std::string season;                   // of the year; none: it suits any day
  std::string largeThumbnail;           // its lines for that day
  std::optional<YearlyDay> dayInLists;  // on which one with a season appears
};

// What the sample server knows, read from a folder:
//
//   server.json           page size, classes in the order of the tabs, remote switches
//   pictures.json         the pictures of the lists
//   living.json           others, which come to life
//   named.json            pictures that stand in no list, such as prizes; clients ask for them by name
//   pictureSettings.json  by their names: how much of their colours unpainted rooms show, as grey
//   features.json         themed collections
//   texts/LANGUAGE.json   texts of the screens
//   api/METHOD.json       answers that are always the same
//   files/                what the CDN hosts have, by its path
//
// A story's texts are texts "STORY.1.title", "STORY.1.brief" and "STORY.1.text" for its first picture, and so
// on; with "opensDaily" a new picture of it opens each day, from the player's first one.
//
// A text "picture:NAME" in features.json or below api/ stands for the whole record of that picture, and
// "last 12-01" for the latest 1 December, and "last 12-01+4" for the fourth day after it. Tests also write
// "today-3" for the day three days ago: in real lists nothing may stay new for ever. The hash of a file need
// not be written: the server adds it beside the file's path.
struct SampleContent {
  // By its path in the folder; nothing: there is none.
  using ReadFile = std::function<std::optional<std::string>(const std::string& path)>;

  ReadFile read;
  int pageSize = 24;
  std::vector<SampleClass> classes;
  std::map<std::string, std::string> switches;
  std::vector<SamplePicture> pictures;  // as they stand within a day
  std::vector<JsonValue> features;
  int cycle = 1;  // days after which the same pictures appear again

  // Logs what is wrong, with its file and member.
  static std::optional<SampleContent> Load(ReadFile read);
  static std::optional<std::string> ReadShipped(
      const std::string& path);  // from "sample/" of the game's files

  // So many pictures in the lists: the same ones again and again, with names and addresses of their own, or
  // only the first ones. The others are given by their names.
  void Multiply(int pictureCount);

  const SamplePicture* FindPicture(const std::string& name) const;
  // The picture of that day: one of the season, or else one that suits any day, in turn. It has a name of its
  // own. Null: there are none.
  static inline const DateTime firstDay{2020, 4, 25};
  JsonValue GetRecordOfDay(DateTime day) const;
  // False: it has a season, and that is over or still to come.
  bool SuitsDay(const SamplePicture& picture, DateTime day) const;
  // The last day up to today on which it appeared.
  DateTime GetDate(const SamplePicture& picture, DateTime today) const;
  // A picture's record, with its date.
  JsonValue GetRecord(const SamplePicture& picture, DateTime today) const;
  JsonValue GetRecord(const std::string& name, DateTime today) const;  // null: nobody knows it
  // The document of a file, with the pictures that it names. Null: there is none.
  JsonValue GetDocument(const std::string& path, DateTime today) const;
  JsonValue ExpandPictures(JsonValue value, DateTime today) const;

private:
  void ReadPictures(const std::string& path, bool areListed);
  void CheckPictures();
  void ReadFeatures();
  void Index();
  void SpreadOverSeasons();
  void SpreadOverRounds();
  std::optional<int> FindOfSeason(DateTime day) const;

  std::unordered_map<std::string, int> m_byName;
  std::vector<int> m_dailyOnes;  // in their turn
  std::map<YearlyDay, int> m_seasonalOnes;
};

}  // namespace vessa
