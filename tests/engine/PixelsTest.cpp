/*
 * Checks the picture code on data made in memory: most tests encode computed pixels to PNG or
 * JPEG, decode the result and compare the two, exactly for PNG and within a tolerance for JPEG.
 * Other cases pass on files that are cut short or altered and expect no picture at all. MakeSample
 * supplies the pixels wherever their exact colours don't matter, and the last test looks at
 * Resize.
 */
#include <gtest/gtest.h>

#include "engine/base/Codec.h"
#include "engine/files/ByteSource.h"
#include "engine/pictures/DecodeSmall.h"
#include "tests/engine/WebImages.h"

using namespace engine;

namespace {

// The values wrap at 256, and the slow second term keeps the pattern from repeating every 256
// bytes. Byte 40, for example, gets 280 + 1 = 281, which is stored as 25.
Pixels MakeSample(int width, int height, PixelFormat format)
{
  Pixels pixels(width, height, format);
  for (std::size_t i = 0; i < pixels.bytes.size(); ++i)
    pixels.bytes[i] = std::uint8_t(i * 7 + i / 31);
  return pixels;
}

}  // namespace

TEST(Pixels, PngsKeepTheirPixels)
{
  for (const PixelFormat format : {PixelFormat::Rgba8, PixelFormat::Rgba4, PixelFormat::Alpha8}) {
    const Pixels pixels = MakeSample(13, 7, format);
    const std::string file = EncodePng(pixels);
    // The parentheses keep the macro from taking the comma inside the braces as the end of an
    // argument.
    EXPECT_EQ(ReadImageSize(file), (Vec2Int{13, 7}));
    const auto decoded = DecodeImage(file, format);
    ASSERT_TRUE(decoded);
    EXPECT_EQ(decoded->bytes, pixels.bytes);
  }
}

TEST(Pixels, TextStoredInAPngIsIgnoredIfTheFileIsIncomplete)
{
  const Pixels pixels = MakeSample(13, 7, PixelFormat::Rgba8);
  const auto read = [](std::string file) { return ReadImageNote(ByteSource::InMemory(std::move(file))); };
  // The empty note matters because a complete file without text must give an empty string, while
  // an incomplete one gives nullopt.
  for (const std::string& note : {std::string(), std::string("finished"), std::string(100, 'x')}) {
    const std::string file = EncodePng(pixels, note);
    EXPECT_EQ(read(file), note);
    EXPECT_EQ(DecodeImage(file)->bytes, pixels.bytes);
    // 8 bytes are just the signature of a PNG. The last size lacks a single byte, which must
    // already be enough to lose the note.
    for (const std::size_t size : {std::size_t(0), std::size_t(8), file.size() / 2, file.size() - 1})
      EXPECT_EQ(read(file.substr(0, size)), std::nullopt) << size;
  }
  EXPECT_EQ(read(EncodeJpeg(pixels)), "");
  EXPECT_EQ(read("no image"), std::nullopt);
}

TEST(Pixels, DecodesTheAlphaOfPalettePngs)
{
  // A PNG of 3 x 2 pixels. The upper row has the colours 1, 2 and 3 of the palette, the lower row 0, 1 and 2.
  // The alphas of these colours are 0, 50, 100 and 255.
  const std::string file = Base64::Decode(
                               "iVBORw0KGgoAAAANSUhEUgAAAAMAAAACBAMAAABvWnspAAAADFBMVEUAAAAKAAAUAAAeAAAu"
                               "OHP/AAAAA3RSTlMAMmRd2TXuAAAADklEQVR4nGMQMmBgVAAAAUIAZJ+ay4MAAAAASUVORK5C"
                               "YII=")
                               .bytes;
  const auto decoded = DecodeImage(file, PixelFormat::Alpha8);
  ASSERT_TRUE(decoded);
  // Rows are stored from the bottom up, so the first three alphas belong to the lower row and the
  // last three to the upper one.
  EXPECT_EQ(decoded->bytes, (std::vector<std::uint8_t>{0, 50, 100, 50, 100, 255}));
}

TEST(Pixels, JpegsKeepTheirColoursApproximately)
{
  Pixels pixels(32, 16);
  for (int y = 0; y < 16; ++y) {
    for (int x = 0; x < 32; ++x) {
      // The largest values are 31 * 8 = 248 and 15 * 16 = 240, so no colour wraps and the
      // gradients stay smooth enough for JPEG.
      const std::uint8_t color[] = {std::uint8_t(x * 8), std::uint8_t(y * 16), 60, 255};
      std::copy_n(color, 4, pixels.At(x, y));
    }
  }
  const auto decoded = DecodeImage(EncodeJpeg(pixels, 95));
  ASSERT_TRUE(decoded);
  for (std::size_t i = 0; i < pixels.bytes.size(); ++i)
    ASSERT_NEAR(decoded->bytes[i], pixels.bytes[i], 24) << i;
  EXPECT_FALSE(DecodeImage(EncodeJpeg(pixels), PixelFormat::Alpha8)) << "there is no alpha to read";
}

TEST(Pixels, DecodeSmallReadsInterlacedAndProgressivePhotos)
{
  const Pixels small = MakeSample(41, 30, PixelFormat::Rgba8);
  Pixels large(small.width * 100, small.height * 100);  // 12 megapixels
  for (int y = 0; y < large.height; ++y) {
    for (int x = 0; x < large.width; ++x)
      std::copy_n(small.At(x / 100, y / 100), 4, large.At(x, y));
  }
  // Each block of 100 x 100 pixels has one colour, so averaging whole blocks must give back the
  // exact bytes.
  const auto fromPng = DecodeSmall(EncodeInterlacedPng(large), small.height);
  ASSERT_TRUE(fromPng);
  EXPECT_EQ(fromPng->bytes, small.bytes);
  const auto fromJpeg = DecodeSmall(EncodeProgressiveJpeg(large), 300);
  ASSERT_TRUE(fromJpeg);
  for (int y = 0; y < small.height; ++y) {
    for (int x = 0; x < small.width; ++x) {
      // Takes the middle of each block, away from edges that JPEG blurs. In a picture 410 pixels
      // wide, x = 0 gives 410 / 82 = 5, the middle of the first 10 pixels.
      const std::uint8_t* const middle = fromJpeg->At((2 * x + 1) * fromJpeg->width / (2 * small.width),
                                                      (2 * y + 1) * fromJpeg->height / (2 * small.height));
      // Alpha is left out, since a JPEG doesn't store it.
      for (int channel = 0; channel < 3; ++channel)
        ASSERT_NEAR(middle[channel], small.At(x, y)[channel], 24);
    }
  }
  EXPECT_TRUE(DecodeSmall(EncodeProgressiveJpeg(Pixels(6000, 4000)), 300)) << "an empty one is short";
}

TEST(Pixels, RejectsDamagedAndHugeFiles)
{
  std::string png = EncodePng(MakeSample(200, 100, PixelFormat::Rgba8));
  const std::string jpeg = EncodeJpeg(MakeSample(200, 100, PixelFormat::Rgba8));
  EXPECT_FALSE(DecodeImage(""));
  EXPECT_FALSE(DecodeImage("no image"));
  EXPECT_FALSE(DecodeImage(std::string_view(png).substr(0, png.size() / 2)));
  EXPECT_FALSE(DecodeImage(std::string_view(jpeg).substr(0, jpeg.size() / 2)));
  // The file is still undamaged here, so only the limit of 199, one below its width, can reject
  // it.
  EXPECT_FALSE(DecodeImage(png, PixelFormat::Rgba8, 199));
  png[png.size() / 2] ^= 1;
  EXPECT_FALSE(DecodeImage(png));
  // Changes the size in the header to 60,000 x 60,000 pixels.
  png.replace(16, 8, std::string("\0\0\xea\x60\0\0\xea\x60", 8));
  // Width and height are bytes 16 to 23 of a PNG, after 8 bytes of signature, 4 of length and 4 of
  // chunk type.
  EXPECT_FALSE(DecodeImage(png));
}

TEST(Pixels, ResizingAveragesAndInterpolates)
{
  Pixels pixels(4, 1, PixelFormat::Alpha8);
  pixels.bytes = {0, 0, 200, 200};
  // The middle of new pixel 3 lies at 3.5 / 2 - 0.5 = 1.25 in the old row, a quarter of the way
  // from 0 to 200, which gives 50.
  EXPECT_EQ(Resize(pixels, 8, 2).bytes,
            (std::vector<std::uint8_t>{0, 0, 0, 50, 150, 200, 200, 200, 0, 0, 0, 50, 150, 200, 200, 200}));
  const Pixels small = Resize(MakeSample(64, 64, PixelFormat::Rgba8), 1, 1);
  for (const int channel : small.bytes)
    EXPECT_NEAR(channel, 127, 8);
}
