/*
 * Checks the generated picture files and the lists that describe them. The tests for built-in
 * pictures read each entry of the list, open its file and look at its rooms, its features and what
 * the game makes of it. The test for the sample catalogue works mainly on the list itself: it
 * counts pictures by class and day, looks for their files and compares neighbours.
 */
#include <gtest/gtest.h>

#include <map>
#include <set>
#include <sstream>

#include "Refill.h"
#include "engine/app/Application.h"
#include "engine/base/Json.h"
#include "engine/pictures/Pixels.h"
#include "paint/TextureProcessTask.h"
#include "pictures/Arrangement.h"

using namespace pictures;

// If the list can't be parsed, this reports a failure but still returns what it has, so the tests
// continue, perhaps with an empty list.
template <class Entry = CatalogueEntry>
static std::vector<Entry> ReadList(const std::string& path)
{
  std::vector<Entry> entries;
  EXPECT_TRUE(engine::FromJson(ReadMadeFile(path), entries));
  return entries;
}

TEST(BuiltInPictures, HaveClosedAreasWithUnchangedIds)
{
  std::map<std::string, std::string> seeds;
  std::istringstream lines(ReadFile("assets/pictures/seeds.txt"));
  // The first word of a line is the picture's name and the rest its seeds. The space left in front
  // of the rest does no harm, as reading numbers skips it.
  for (std::string id, list; lines >> id && std::getline(lines, list);)
    seeds[id] = list;

  const auto entries = ReadList("Data/config.json");
  EXPECT_EQ(entries.size(), 12u);
  for (const CatalogueEntry& entry : entries) {
    SCOPED_TRACE(entry.picName);
    const Refill refill(ReadMadeFile("ImageDatas/" + entry.picName + ".npic"));
    ExpectGoodRooms(refill);
    EXPECT_FALSE(ReadMadeFile("Builtin/ImageIcons/" + entry.picName + ".png").empty());

    // Saved paintings refer to rooms by their ids, so the ids must not change. If a picture was changed on
    // purpose, the tool make_picture writes its new line for seeds.txt.
    std::istringstream list(seeds[entry.picName]);
    // Each seed is a pixel "x,y", and its place in the list is the expected room id. In a picture
    // 100 pixels wide, "30,2" as the first seed means that the owner of pixel 230 must be room 0.
    int room = 0, x = 0, y = 0, moved = 0;
    for (char comma; list >> x >> comma >> y; room++)
      moved += refill.owners.at(x + y * refill.width) != room;
    EXPECT_EQ(moved, 0);
    // After the loop, "room" is the number of seeds read. This catches rooms without a seed, and
    // also a picture that has no line in seeds.txt, for which the list is empty.
    EXPECT_EQ(room, int(refill.metaData.roomDatas.size()));
  }
}

TEST(BuiltInPictures, IncludeEveryPictureFeatureThatTheGameSupports)
{
  // Collects the features over all pictures together, so it's enough if one picture has a feature.
  std::set<std::string> kinds;
  const auto note = [&](bool is, const char* kind) {
    if (is)
      kinds.insert(kind);
  };
  for (const CatalogueEntry& entry : ReadList("Data/config.json")) {
    const std::string file = ReadMadeFile("ImageDatas/" + entry.picName + ".npic");
    const Refill refill(file);
    const vessa::ImageMetaData& data = refill.metaData;
    // The first byte of a file tells the form in which the rest is stored.
    note(file[0] == 0, "plain");
    note(file[0] == 1, "compressed");
    note(file[0] == 3, "scrambled");
    note(refill.height > refill.width, "wallpaper");
    note(data.useOriginLineColor, "lines in many colours");
    note(data.useCustomLineColor, "lines in one colour");
    note(data.useOriginPicColor, "its own colours");
    note(data.roomGroupsData.empty(), "numbers found by colour");
    note(data.lineFactorDiff > 0, "wider lines");
    note(!data.useLineCutout, "soft lines");
    for (const vessa::RoomData& room : data.roomDatas) {
      note(room.notPaintCol, "white rooms");
      note(room.parent >= 0 && !room.useAreaData, "sub-rooms with a seed");
      note(room.parent >= 0 && room.useAreaData, "sub-rooms with their pixels");
    }
    for (const vessa::RoomGroupData& group : data.roomGroupsData)
      note(group.SR + group.SG + group.SB > 0, "second colours");
  }
  // This is the number of different names passed to "note". A new feature above needs a higher
  // number here, and on failure the message lists the kinds that were found.
  EXPECT_EQ(kinds.size(), 14u) << testing::PrintToString(kinds);
}

TEST(BuiltInPictures, OpenWithAllTheirAreasAndNumbers)
{
  engine::Application app;
  for (const CatalogueEntry& entry : ReadList("Data/config.json")) {
    SCOPED_TRACE(entry.picName);
    auto image = vessa::ImageDataParser::ToImageData(ReadMadeFile("ImageDatas/" + entry.picName + ".npic"));
    ASSERT_TRUE(image);
    // Must be read before the image is moved into the task.
    const auto numbers = image->metaData.roomGroupsData.size();
    vessa::PaintTextureDataPtr picture;
    vessa::TextureProcessTask task(std::make_shared<vessa::ImageData>(std::move(*image)), entry.picName,
                                   true);
    task.Start([&](vessa::PaintTextureDataPtr opened) { picture = std::move(opened); });
    // The task delivers the picture through its callback, so the application has to step until it
    // has arrived.
    ASSERT_TRUE(app.StepUntil([&] { return picture != nullptr; }));
    EXPECT_EQ(int(picture->rooms.size()), entry.appearance.rooms);
    // If the file lists its groups, the game must keep their number. Otherwise the game finds the
    // groups itself, and the test only asks for more than five.
    if (numbers > 0)
      EXPECT_EQ(picture->roomGroups.size(), numbers);
    else
      EXPECT_GT(picture->roomGroups.size(), 5u);
  }
}

TEST(SampleCatalogue, HasDailyAndEasyPicturesAndNoSimilarNeighbours)
{
  std::map<std::string, int> countOfClass;
  // Adding a comparison counts the pictures for which it is true. It also creates an entry for a
  // day where it is false, so both maps contain every day in the list, and their size is the
  // number of days.
  std::map<int, int> easyOnes, dailyOnes;
  const auto entries = ReadList<ListedPicture>("sample/pictures.json");
  for (const ListedPicture& entry : entries) {
    countOfClass[entry.picClass]++;
    easyOnes[entry.day] += entry.appearance.rooms < 80;
    dailyOnes[entry.day] += entry.isDaily && entry.season.empty();
    EXPECT_TRUE(!entry.isDaily || entry.appearance.rooms < 350) << entry.picName << " takes a whole evening";
    for (const Asset& asset :
         {entry.picAssets.picNpic, entry.picAssets.picThumbnail, entry.picAssets.picColorfulThumbnail})
      EXPECT_FALSE(ReadMadeFile("sample/files/" + asset.url).empty()) << asset.url;
    // Pictures that are shown large need enough pixels for tablets.
    const std::string& large =
        entry.picType == 6 ? entry.picAssets.picWallpaperThumbnail.url : entry.largeThumbnail;
    // A picture that is both daily and a wallpaper is checked by its wallpaper thumbnail. A height
    // of exactly 1024 is enough.
    if (entry.isDaily || entry.picType == 6) {
      const auto lines = engine::DecodeImage(ReadMadeFile("sample/files/" + large));
      EXPECT_TRUE(lines && lines->height >= 1024) << entry.picName;
    }
  }
  EXPECT_GE(entries.size(), 160u);
  engine::JsonValue server;
  ASSERT_TRUE(engine::FromJson(ReadMadeFile("sample/server.json"), server));
  // These lists don't need a picture with their name as its class, unlike any other class that the
  // server names.
  const std::set<std::string> mixed = {"All", "For you", "Feature", "Selected", "Bonus", "Animated"};
  for (const engine::JsonValue& listed : server["classes"].GetElements()) {
    const std::string& name = listed["name"].GetText();
    EXPECT_TRUE(mixed.contains(name) || countOfClass.contains(name)) << name;
  }
  EXPECT_GE(countOfClass.size(), 10u);
  for (const auto& [name, count] : countOfClass)
    EXPECT_GE(count, 10) << name;
  // There must be an easy picture and a picture of the day for each day, and at least 61 days.
  EXPECT_GE(easyOnes.size(), 61u);
  for (const auto& [day, count] : easyOnes)
    EXPECT_TRUE(count > 0 && dailyOnes[day] > 0) << "day " << day;

  // Neighbouring pictures must not show the same scene. In lists with two or three columns, pictures up to
  // three places apart are neighbours. The pieces of a jigsaw are exempt.
  for (std::size_t i = 0; i < entries.size(); i++) {
    // For the picture at index 10 this compares 11, 12 and 13. Near the end of the list, std::min
    // shortens the range.
    for (std::size_t next = i + 1; next < std::min(i + 4, entries.size()); next++) {
      const std::string& scene = entries[i].appearance.scene;
      // Pictures without a scene are not compared, since two empty names would count as equal.
      if (!scene.empty() && entries[i].picJigsawId.empty() && entries[next].picJigsawId.empty()) {
        EXPECT_NE(scene, entries[next].appearance.scene)
            << entries[i].picName << ", " << entries[next].picName;
      }
    }
  }
}
