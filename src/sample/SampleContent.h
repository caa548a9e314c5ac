#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Json.h"
#include "sample/SampleCalendar.h"

namespace vessa {

struct SampleClass {
  int id = 0;
  std::string name;
};
REFLECT(SampleClass, id, name)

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
REFLECT(SamplePicture, day, isDaily, season, largeThumbnail)

// A themed collection or a story, as features.json has it, or a set. Its record is what clients get.
struct SampleCollection {
  JsonValue record;
  std::string id, titleKey, descKey;
  std::string unlockDate;         // such as "last 12-01"
  std::string story;              // whose texts its pictures have
  std::vector<std::string> pics;  // "picture:NAME"
  int featureType = 0;
  int isFeature = 0;        // 1: a set that fills a line
  bool opensDaily = false;  // a new picture each day, from the player's first one

  bool IsStory() const { return featureType == 2; }
};
REFLECT(SampleCollection, id, titleKey, descKey, unlockDate, story, pics, featureType, isFeature, opensDaily)

// What the sample server knows, read from a folder:
//
//   server.json           page size, classes in the order of the tabs, remote switches
//   pictures.json         the pictures of the lists
//   living.json           others, which come to life
//   named.json            pictures that stand in no list, such as prizes; clients ask for them by name
//   pictureSettings.json  by their names: how much of their colours unpainted rooms show, as grey
//   features.json         themed collections and stories
//   bulletins.json        notices, see methods/bulletins.cpp
//   texts/LANGUAGE.json   texts of the screens
//   api/METHOD.json       answers that are always the same
//   files/                what the CDN hosts have, by its path
//
// A story's texts are "STORY.1.title", "STORY.1.brief" and "STORY.1.text" for its first picture, and so on. A
// text "picture:NAME" stands for the whole record of that picture, and "last 12-01" for a day, see
// ResolveDay. The hash of a file need not be written: the server adds it beside the file's path.
struct SampleContent {
  // By its path in the folder; nothing: there is none.
  using ReadFile = std::function<std::optional<std::string>(const std::string& path)>;

  ReadFile read;
  int pageSize = 24;
  std::vector<SampleClass> classes;
  std::map<std::string, std::string> switches;
  std::vector<SamplePicture> pictures;  // as they stand within a day
  std::vector<SampleCollection> features, sets;
  SampleCalendar calendar;

  // Logs what is wrong, with its file and member.
  static std::optional<SampleContent> Load(ReadFile read);
  static std::optional<std::string> ReadShipped(
      const std::string& path);  // from "sample/" of the game's files

  // So many pictures in the lists: the same ones again and again, with names and addresses of their own, or
  // only the first ones. The others are given by their names.
  void Multiply(int pictureCount);

  const SamplePicture* FindPicture(const std::string& name) const;
  // The picture of that day, under a name of its own. Null: there are none.
  JsonValue GetRecordOfDay(DateTime day) const;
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

  std::unordered_map<std::string, int> m_byName;
};
REFLECT(SampleContent, pageSize, classes, switches)

}  // namespace vessa
