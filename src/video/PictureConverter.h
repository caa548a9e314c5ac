#pragma once

#include <array>
#include <cstdint>

struct AVFrame;
struct SwsContext;

namespace video {

// Converts RGBA pictures, whose first row is the bottom one, to frames of a video and back. Scales them if
// the sizes differ. The colour space is taken from the frame.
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
  Side m_from{}, m_to{};  // the formats that m_context converts
};

}  // namespace video
