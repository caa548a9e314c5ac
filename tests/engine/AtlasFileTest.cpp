#include <gtest/gtest.h>

#include "engine/AtlasFile.h"

using namespace engine;

TEST(AtlasFile, ReadsWhatWasWrittenAndNothingThatIsDamaged)
{
  AtlasFile atlas;
  atlas.entries = {{"card", {8, 0, 4, 3}, {2, 1.5f}, {1, 0, 0.5f, 0}},
                   {"heart-fill", {0, 4, 1, 1}, {8, 8}, {}}};
  atlas.pixels = Pixels(16, 16);
  atlas.pixels.bytes.assign(16 * 16 * 4, '\n');
  const std::string file = WriteAtlas(atlas);

  const auto copy = ReadAtlas(file);
  ASSERT_TRUE(copy);
  ASSERT_EQ(copy->entries.size(), 2u);
  EXPECT_EQ(copy->entries[0].name, "card");
  EXPECT_EQ(copy->entries[0].box, atlas.entries[0].box);
  EXPECT_EQ(copy->entries[0].size, atlas.entries[0].size);
  EXPECT_EQ(copy->entries[0].border, atlas.entries[0].border);
  EXPECT_EQ(copy->pixels.width, 16);
  EXPECT_EQ(copy->pixels.bytes, atlas.pixels.bytes);

  for (std::size_t size = 0; size < file.size(); size += 7)
    EXPECT_FALSE(ReadAtlas(file.substr(0, size))) << size;
  std::string outside = file;
  outside.replace(outside.find("card 8"), 6, "card 9");
  EXPECT_TRUE(ReadAtlas(outside));
  outside.replace(outside.find("card 9 0"), 8, "card 9 14");
  EXPECT_FALSE(ReadAtlas(outside)) << "a box beyond the edge";
}

TEST(AtlasFile, LargeOnesComeInPartsThatHoldWholeSprites)
{
  AtlasFile atlas;
  atlas.pixels = Pixels(64, 1024, PixelFormat::Alpha8);
  for (int y = 0, i = 0; y < 1024; y += 128, ++i) {  // two in a row, of different heights
    atlas.entries.push_back({std::to_string(i), {8, y + 8, 10, 112}, {1, 1}, {}});
    atlas.entries.push_back({std::to_string(i) + "b", {40, y + 8, 10, 20 + i}, {1, 1}, {}});
  }
  const auto mark = [](const std::string& name) { return std::uint8_t(std::hash<std::string>()(name)); };
  for (const auto& [name, box, size, border] : atlas.entries)
    *atlas.pixels.At(box.x, box.y) = mark(name);
  EXPECT_EQ(SplitAtlas(atlas, 1 << 20).size(), 1u);
  const std::vector<AtlasFile> parts = SplitAtlas(atlas, 64 * 300);
  EXPECT_EQ(parts.size(), 4u);
  std::size_t found = 0;
  int height = 0;
  for (const AtlasFile& part : parts) {
    height += part.pixels.height;
    for (const auto& [name, box, size, border] : part.entries) {
      ++found;
      EXPECT_EQ(box.Intersection({0, 0, 64, part.pixels.height}), box) << name;
      EXPECT_EQ(*part.pixels.At(box.x, box.y), mark(name)) << name;
    }
  }
  EXPECT_EQ(found, atlas.entries.size());
  EXPECT_EQ(height, 1024);
}
