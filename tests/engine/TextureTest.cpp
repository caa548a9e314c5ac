/*
 * Checks when and how much of a texture is uploaded, by comparing the counter of uploaded bytes
 * before and after drawing, and by reading back what was drawn. Fill changes pixels in memory and
 * marks their box; the next Draw or a frame after UploadSoon brings them to the graphics side. The
 * counters belong to the whole program, so the tests compare differences.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Pool.h"
#include "engine/drawing/RenderTarget.h"

using namespace engine;

namespace {

struct TextureTest : testing::Test {
  // Draws the texture, which uploads it, and returns the drawn pixels.
  Pixels Draw(const std::shared_ptr<Texture>& texture, int width, int height)
  {
    const auto target = RenderTarget::Make(width, height);
    target->Copy(texture);
    return target->Read();
  }
  static std::int64_t Uploaded() { return Texture::GetFigures().uploadedBytes; }

  Application app{{.drawing = Drawing::Headless}};
};

// Upload size of one block: 64 x 64 pixels with six smaller mip levels.
constexpr std::int64_t blockBytes = 4 * (64 * 64 + 32 * 32 + 16 * 16 + 8 * 8 + 4 * 4 + 2 * 2 + 1);

// Writes the same byte into each channel, so 255 means full opacity in all three tested formats.
// The box must be marked, since the texture can't notice writes through the pointer.
void Fill(Texture& texture, const RectInt& box, std::uint8_t value)
{
  for (int y = box.y; y < box.y + box.height; ++y)
    std::fill_n(texture.GetPixels()->At(box.x, y), box.width * BytesPerPixel(texture.GetFormat()), value);
  texture.MarkChanged(box);
}

}  // namespace

TEST_F(TextureTest, OnlyChangedBlocksAreUploaded)
{
  const auto texture =
      std::make_shared<Texture>(2048, 2048, PixelFormat::Rgba8, TextureOptions{.mipLevels = true});
  Draw(texture, 16, 16);
  std::int64_t before = Uploaded();
  // The boxes lie on the diagonal, each inside a block of its own: the last one begins at 29 * 64
  // + 10 = 1866. One block with its mip levels has 4 * 5461 = 21,844 bytes, so 655,320 bytes are
  // expected instead of the whole texture.
  for (int i = 0; i < 30; ++i)
    Fill(*texture, {i * 64 + 10, i * 64 + 20, 5, 7}, 255);
  Draw(texture, 16, 16);
  EXPECT_EQ(Uploaded() - before, 30 * blockBytes);
  before = Uploaded();
  Draw(texture, 16, 16);
  EXPECT_EQ(Uploaded(), before);
}

TEST_F(TextureTest, UploadsEveryFormatInOddSizes)
{
  for (const PixelFormat format : {PixelFormat::Rgba8, PixelFormat::Rgba4, PixelFormat::Alpha8}) {
    // 131 x 67 leaves blocks only 3 pixels wide or high at the edges. The boxes touch the very
    // last pixel and exactly the first 64 of a row, so a block shifted or cut by one pixel shows.
    const auto texture = std::make_shared<Texture>(131, 67, format);
    Draw(texture, 131, 67);
    Fill(*texture, {130, 66, 1, 1}, 255);
    Fill(*texture, {0, 0, 64, 1}, 255);
    const Pixels drawn = Draw(texture, 131, 67);
    for (const auto& [x, y, value] :
         {std::tuple{130, 66, 255}, {129, 66, 0}, {130, 65, 0}, {63, 0, 255}, {64, 0, 0}})
      EXPECT_EQ(drawn.At(x, y)[3], value) << x << " " << y << " in format " << int(format);
  }
}

TEST_F(TextureTest, MipLevelsFollowChangedPixels)
{
  for (const PixelFormat format : {PixelFormat::Rgba8, PixelFormat::Rgba4, PixelFormat::Alpha8}) {
    const auto texture = std::make_shared<Texture>(200, 100, format, TextureOptions{.mipLevels = true});
    Draw(texture, 200, 100);
    // In level 4 a pixel stands for 16 x 16, so the filled part begins at 128 / 16 = 8. Pixel 3
    // must stay empty and pixel 10 must be full.
    Fill(*texture, {128, 0, 72, 100}, 0xff);
    const Pixels drawn = Draw(texture, 12, 6);  // uses mip level 4
    EXPECT_EQ(drawn.At(3, 3)[3], 0);
    EXPECT_EQ(drawn.At(10, 3)[3], 255);
  }
}

TEST_F(TextureTest, UploadsAreSpreadOverFrames)
{
  Texture::SetUploadLimit(64 * 512 * 4);  // bytes per frame; enough for one row of blocks
  const auto texture = std::make_shared<Texture>(512, 512);
  texture->UploadSoon();
  const std::int64_t before = Uploaded();
  app.Step();  // the first frame only allocates the texture
  EXPECT_EQ(Uploaded(), before);
  // 512 rows in blocks of 64 take eight frames, and the texture counts as uploaded only after the
  // last.
  for (int row = 1; row <= 8; ++row) {
    EXPECT_FALSE(texture->IsUploaded());
    app.Step();
    EXPECT_EQ(Uploaded() - before, row * 64 * 512 * 4);
  }
  EXPECT_TRUE(texture->IsUploaded());
}

// A background thread that saves a picture can be the last owner of its texture. The texture must be freed
// then, too.
TEST_F(TextureTest, CanBeDestroyedOnAnyThread)
{
  const int living = Texture::GetFigures().living;
  for (int i = 0; i < 200; ++i) {
    auto texture = std::make_shared<Texture>(64, 64);
    // Every second texture has been drawn, so both kinds are released: those already uploaded and
    // those still waiting for it.
    if (i % 2 == 0)
      Draw(texture, 8, 8);
    texture->MarkChanged();
    texture->UploadSoon();
    // The task takes over this loop's pointer, so the texture can lose its last owner on a thread
    // of the pool.
    Pool::Run([held = std::move(texture)] {});
    app.Step();
  }
  EXPECT_EQ(Texture::GetFigures().living, living);
}
