/*
 * Tests the formats of picture files and scene bundles by writing sample data with the parsers and
 * reading it back. Some files are then extended, shortened or damaged by hand to check which
 * blocks are optional and how broken input is treated.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "loading/ImageData.h"

using namespace vessa;

namespace {

// The room's parent is left unset on purpose of the check below, which expects the default of -1
// after reading.
ImageData MakeImage()
{
  ImageData data;
  data.metaData.roomDatas = {{.id = 3, .valid = 1, .px = 10, .py = 20, .pr = 9, .R = 255}};
  data.metaData.roomGroupsData = {{.id = 1, .roomIds = {3}, .R = 255}};
  data.metaData.lineCutoutThreshold = 0.25;
  data.imageBytes = "lines";
  data.imageIconBytes = "icon";
  return data;
}

const char key = 0x5a;

}  // namespace

TEST(ImageData, ReadsBackWhatWasWritten)
{
  const ImageData data = MakeImage();
  // The reader isn't given the key or told which form it gets, so it has to recognise an encoded
  // file by itself.
  for (const std::string& file :
       {ImageDataParser::ToImageDataBytes(data), ImageDataParser::ToImageDataBytesAndEncode(data, key)}) {
    const auto read = ImageDataParser::ToImageData(file);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->metaData.roomDatas.at(0).pr, 9);
    EXPECT_EQ(read->metaData.roomDatas.at(0).parent, -1);
    EXPECT_EQ(read->metaData.lineCutoutThreshold, 0.25);
    EXPECT_EQ(read->imageBytes, "lines");
    EXPECT_EQ(read->imageIconBytes, "icon");
    EXPECT_EQ(read->imageOriginalColorBytes, "");
  }
}

TEST(ImageData, ReadsAreasWithoutAColourImage)
{
  std::string file = ImageDataParser::ToImageDataBytes(MakeImage());
  const std::string areas =
      ImageDataParser::RoomAreaDataToBytes({{{.roomID = 3, .indexList = {5}, .sizeList = {7}}}});
  // Writes the block's size as four bytes, lowest first, followed by the block. A single char for
  // the size is enough only while the areas take fewer than 256 bytes.
  file += char(areas.size());
  file += std::string(3, '\0') + areas;
  const auto read = ImageDataParser::ToImageData(file);
  ASSERT_TRUE(read);
  EXPECT_EQ(read->imageOriginalColorBytes, "");
  EXPECT_EQ(ImageDataParser::RoomAreaDataFromBytes(read->roomAreaDataBytes)->datas.at(0).sizeList.at(0), 7);
  // An incomplete optional block counts as missing.
  file.pop_back();
  EXPECT_EQ(ImageDataParser::ToImageData(file)->roomAreaDataBytes, "");
}

TEST(ImageData, RejectsTruncatedFilesAndSurvivesDamagedOnes)
{
  const std::string file = ImageDataParser::ToImageDataBytesAndEncode(MakeImage(), key);
  const std::size_t end = file.size() - 4;  // end of the thumbnail, the last block that every file must have
  for (std::size_t length = 0; length < end; ++length)
    EXPECT_FALSE(ImageDataParser::ToImageData(file.substr(0, length))) << length;
  // Flips the top bit of one byte at a time. The result is ignored, since some changes leave a
  // readable file; the parser only has to return without crashing.
  for (std::size_t i = 0; i < file.size(); ++i) {
    std::string damaged = file;
    damaged[i] ^= 0x80;
    ImageDataParser::ToImageData(damaged);
  }
}

TEST(AssetbundleDataParser, DecodesEncodedBundles)
{
  // The explicit length keeps the zero byte in the payload; without it, the string would end after
  // "a".
  const std::string payload("a\0b", 3);
  EXPECT_EQ(AssetbundleDataParser::DecodeBundleBytes(AssetbundleDataParser::EncodeBundleBytes(payload)),
            payload);
  // The six bytes before "x" are the header. The two samples differ only in its third byte, where
  // 1 is accepted and 2 must be rejected.
  EXPECT_EQ(AssetbundleDataParser::DecodeBundleBytes(std::string("\0\0\1\0\0\0x", 7)), "x");
  EXPECT_FALSE(AssetbundleDataParser::DecodeBundleBytes(std::string("\0\0\2\0\0\0x", 7)));
}
