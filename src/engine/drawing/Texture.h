#pragma once

#include <memory>

#include "engine/pictures/Pixels.h"

namespace engine {

enum class TextureFilter : std::int32_t { Nearest, Bilinear, Trilinear };

struct TextureOptions {
  TextureFilter filter = TextureFilter::Bilinear;
  // Whether the texture has mip levels, which are computed on the CPU for changed parts only.
  bool mipLevels = false;
  // Whether colours are multiplied by their alpha: true for sprites, false for pictures, masks and
  // thumbnails.
  bool isPremultiplied = false;
  bool keepPixels = true;  // whether the pixels stay in main memory after their upload
};

// An image that can be drawn. It also works without a renderer. The pixels are uploaded when the texture is
// first drawn, or earlier and spread over several frames by UploadSoon(). Only for the main thread.
class Texture {
public:
  explicit Texture(Pixels pixels, const TextureOptions& options = {});
  // Takes mip levels that a background thread has made with MakeMipLevels(), which saves half of the upload
  // time.
  Texture(Pixels pixels, std::vector<Pixels> levels, const TextureOptions& options);
  Texture(int width, int height, PixelFormat format = PixelFormat::Rgba8, const TextureOptions& options = {});
  ~Texture();
  Texture(const Texture&) = delete;

  int GetWidth() const { return m_width; }
  int GetHeight() const { return m_height; }
  Vec2 GetSize() const { return {float(m_width), float(m_height)}; }
  PixelFormat GetFormat() const { return m_format; }
  const TextureOptions& GetOptions() const { return m_options; }
  void SetFilter(TextureFilter filter);

  // Returns null if the pixels aren't in main memory. Call MarkChanged() after writing to them: only changed
  // parts are uploaded, before the texture is drawn next.
  Pixels* GetPixels() { return m_pixels.get(); }
  // Like GetPixels(), but the pixels stay alive while the result is kept, for example by another thread.
  std::shared_ptr<Pixels> SharePixels() const { return m_pixels; }
  void MarkChanged(const RectInt& box);
  void MarkChanged() { MarkChanged({0, 0, m_width, m_height}); }

  // Uploads the texture in parts over the next frames, within the limit of bytes per frame. "whenSent" is
  // released afterwards, so its destructor can notify the caller.
  void UploadSoon(std::shared_ptr<void> whenSent = nullptr);
  bool IsUploaded() const;

  // Statistics for tests and benchmarks: bytes moved since the start of the process, and textures that exist
  // now.
  struct Figures {
    std::int64_t uploadedBytes = 0;
    std::int64_t copiedBytes = 0;  // bytes of mip levels that were computed during an upload
    int living = 0;
    std::int64_t livingBytes = 0;
  };
  static const Figures& GetFigures();
  static void SetUploadLimit(int bytesPerFrame);
  static int GetLongestSide();  // largest width and height of a texture that the graphics driver supports

private:
  friend class Renderer;
  friend class RenderTarget;
  friend struct UploadQueue;
  struct Upload;

  Texture(Vec2Int size, PixelFormat format, const TextureOptions& options, std::shared_ptr<Pixels> pixels);
  std::int64_t CountBytes() const;
  int CountLevels() const;
  // Returns whether the colours are not multiplied by their alpha.
  bool IsStraight() const { return !m_options.isPremultiplied && m_format != PixelFormat::Alpha8; }
  // Uploads changes and returns the OpenGL name; a transparent texture if the pixels aren't ready.
  unsigned Prepare();
  bool Send(int& budget);
  void SendBox(const RectInt& box);
  void SendLevels(const RectInt& box);

  int m_width, m_height;
  PixelFormat m_format;
  TextureOptions m_options;
  std::shared_ptr<Pixels> m_pixels;
  std::unique_ptr<Upload> m_upload;  // the OpenGL texture and what must still be uploaded
};

}  // namespace engine
