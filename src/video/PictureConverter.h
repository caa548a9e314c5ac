#pragma once

#include <array>
#include <cstdint>

struct AVFrame;
struct SwsContext;

namespace video {

// Turns RGBA pictures, their rows from the bottom up, into a video's frames and back, scaling them where
// their sizes differ. A frame tells its colours itself.
class PictureConverter {
public:
  PictureConverter() = default;
  ~PictureConverter();
  PictureConverter(const PictureConverter&) = delete;

  void ToFrame(const std::uint8_t* rgba, int width, int height, AVFrame& frame);
  void ToPicture(const AVFrame& frame, std::uint8_t* rgba, int width, int height);

private:
  struct Side {
    int width, height, format, colors;
    bool isFullRange;
    bool operator==(const Side&) const = default;
  };
  static Side SideOf(const AVFrame& frame);
  void Prepare(const Side& from, const Side& to);

  SwsContext* m_context = nullptr;
  Side m_from{}, m_to{};  // of the context
};

}  // namespace video
