#include <gtest/gtest.h>

#include "engine/pictures/AtlasFile.h"

using namespace engine;

TEST(AtlasFile, ReadsBackSpritesAndRejectsDamagedFiles)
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
  outside.replace(outside.find("14 4 3"), 6, "0 2147483647 3");
  EXPECT_FALSE(ReadAtlas(outside)) << "a box beyond all numbers";
}
