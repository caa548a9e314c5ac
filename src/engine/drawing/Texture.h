#pragma once

#include <memory>

#include "engine/pictures/Pixels.h"

namespace engine {

enum class TextureFilter : std::int32_t { Nearest, Bilinear, Trilinear };

struct TextureOptions {
  TextureFilter filter = TextureFilter::Bilinear;
  bool mipLevels = false;        // made on the processor, only where something changed
  bool isPremultiplied = false;  // sprites are; pictures, masks and thumbnails are data and stay as they are
  bool keepPixels = true;        // false: the memory is given back after the upload
};

// An image that can be drawn. It needs no drawing to exist: it is uploaded when it is first drawn, or before,
// a few bands a frame, where somebody asks with UploadSoon. For the main thread.
class Texture {
public:
  explicit Texture(Pixels pixels, const TextureOptions& options = {});
  // With the levels below, which a worker has made: they save the main thread half the upload.
  Texture(Pixels pixels, std::vector<Pixels> levels, const TextureOptions& options);
  static std::vector<Pixels> MakeLevels(const Pixels& pixels);
  Texture(int width, int height, PixelFormat format = PixelFormat::Rgba8, const TextureOptions& options = {});
  ~Texture();
  Texture(const Texture&) = delete;

  int GetWidth() const { return m_width; }
  int GetHeight() const { return m_height; }
  Vec2 GetSize() const { return {float(m_width), float(m_height)}; }
  PixelFormat GetFormat() const { return m_format; }
  const TextureOptions& GetOptions() const { return m_options; }
  void SetFilter(TextureFilter filter);

  // Null once the pixels were given back. Whoever writes them tells the changed boxes; they are sent before
  // the texture is drawn next, only they.
  Pixels* GetPixels() { return m_pixels.get(); }
  std::shared_ptr<Pixels> SharePixels() const { return m_pixels; }  // for a thread that reads or fills them
  void MarkChanged(const RectInt& box);
  void MarkChanged() { MarkChanged({0, 0, m_width, m_height}); }

  // Sends it in bands over the next frames, within the limit for each frame. "whenSent" is let go then.
  void UploadSoon(std::shared_ptr<void> whenSent = nullptr);
  bool IsUploaded() const;

  // What has been moved since the start, and what lives now; for tests and benchmarks.
  struct Figures {
    std::int64_t uploadedBytes = 0;
    std::int64_t copiedBytes = 0;  // written to make the smaller levels
    int living = 0;
    std::int64_t livingBytes = 0;
  };
  static const Figures& GetFigures();
  static void SetUploadLimit(int bytesPerFrame);
  static int GetLongestSide();  // that the device can draw

private:
  friend class Renderer;
  friend class RenderTarget;
  friend struct UploadQueue;
  struct Upload;

  Texture(Vec2Int size, PixelFormat format, const TextureOptions& options, std::shared_ptr<Pixels> pixels);
  std::int64_t CountBytes() const;
  int CountLevels() const;
  // Whether its colours have not been multiplied by their alpha.
  bool IsStraight() const { return !m_options.isPremultiplied && m_format != PixelFormat::Alpha8; }
  static int CountLevels(int width, int height);
  unsigned Prepare();  // sends what has changed; its name on the graphics side
  bool Send(int& budget);
  void SendBox(const RectInt& box);
  void SendLevels(const RectInt& box, const std::uint8_t* pixels);

  int m_width, m_height;
  PixelFormat m_format;
  TextureOptions m_options;
  std::shared_ptr<Pixels> m_pixels;
  std::unique_ptr<Upload> m_upload;  // its place on the graphics side, and what still has to go there
};

}  // namespace engine
