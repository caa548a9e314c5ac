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

// A category of pictures, which is a tab of the gallery.
struct SampleClass {
  int id = 0;
  std::string name;
};
REFLECT(SampleClass, id, name)

// A picture in the sample server's catalogue. Clients get its record with a date.
struct SamplePicture {
  JsonValue record;
  std::string name;
  std::string className;
  // day of the cycle on which the picture appears in the lists, starting with 0; see
  // SampleCalendar::GetCycle()
  int day = 0;
  bool isDaily = false;                 // whether it can be the picture of a day
  bool isListed = true;                 // whether the lists contain it
  std::string season;                   // season, such as "halloween"; empty: the picture suits any day
  std::string largeThumbnail;           // URL of a larger thumbnail for the picture of the day
  std::optional<YearlyDay> dayInLists;  // day on which a seasonal picture appears in the lists
};
REFLECT(SamplePicture, day, isDaily, season, largeThumbnail)

// A themed collection or a story from features.json, or a set. Clients get its record.
struct SampleCollection {
  JsonValue record;
  std::string id, titleKey, descKey;
  std::string unlockDate;         // day on which the collection appears, such as "last 12-01"
  std::string story;              // first part of the text keys for a story's pictures
  std::vector<std::string> pics;  // each as "picture:NAME"
  int featureType = 0;
  int isFeature = 0;        // 1: a large set, which fills a row
  bool opensDaily = false;  // one more picture opens each day, counted from the player's first day

  bool IsStory() const { return featureType == 2; }
};
REFLECT(SampleCollection, id, titleKey, descKey, unlockDate, story, pics, featureType, isFeature, opensDaily)

// The content of the sample server, read from a folder:
//
//   server.json           page size, classes in the order of the tabs, remote switches
//   pictures.json         the pictures of the lists
//   living.json           animated pictures, also in the lists
//   named.json            pictures that the lists don't contain, such as prizes
//   pictureSettings.json  by the name of the picture: more members of its record, such as the grey of its
//                         unpainted rooms, a star (picExtraType) or a mark in the corner (picBadge: 1 is a
//                         crown, 2 a flower, 3 a gift)
//   features.json         themed collections and stories
//   bulletins.json        notices, see methods/bulletins.cpp
//   activities/KIND.json  settings of the events; flip.json has the sets of the flip cards
//   events.json           events to which links lead, by their IDs
//   faq/LANGUAGE.json     questions and answers of the help centre
//   texts/LANGUAGE.json   texts of the screens
//   api/METHOD.json       prepared answers of the methods
//   files/                files of the CDN hosts, by their paths
//
// The text keys for a story's first picture are "STORY.1.title", "STORY.1.brief" and "STORY.1.text". In the
// JSON files, the text "picture:NAME" is replaced by the whole record of that picture, and "last 12-01" by a
// day, see ResolveDay(). File hashes needn't be written: the server adds them beside the files' paths.
struct SampleContent {
  // Returns the contents of a file, given by its path in the folder, or nullopt.
  using ReadFile = std::function<std::optional<std::string>(const std::string& path)>;

  ReadFile read;
  int pageSize = 24;
  std::vector<SampleClass> classes;
  std::map<std::string, std::string> switches;
  std::vector<SamplePicture> pictures;  // in the order in which the lists show pictures of the same day
  std::vector<SampleCollection> features, sets;
  SampleCalendar calendar;

  // Returns nullopt if the content has a mistake, which is logged.
  static std::optional<SampleContent> Load(ReadFile read);
  // Reads a file of the content that ships with the game, from the folder "sample".
  static std::optional<std::string> ReadShipped(const std::string& path);

  // Sets the number of listed pictures, not counting animated ones. Repeats the existing ones under new names
  // and URLs, or keeps only the first ones in the lists. The others can still be requested by name.
  void Multiply(int pictureCount);

  const SamplePicture* FindPicture(const std::string& name) const;
  // Returns the picture of that day, under a name with its date. Null: there is none.
  JsonValue GetRecordOfDay(DateTime day) const;
  // Returns a picture's record with its date.
  JsonValue GetRecord(const SamplePicture& picture, DateTime today) const;
  JsonValue GetRecord(const std::string& name, DateTime today) const;  // null: the name is unknown
  // Returns the JSON document of a file. References to pictures are replaced by their records, and relative
  // days by dates. Null: the file doesn't exist.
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
