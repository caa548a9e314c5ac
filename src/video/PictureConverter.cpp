#include "video/PictureConverter.h"

#include <stdexcept>

extern "C" {
#include <libavutil/frame.h>
#include <libswscale/swscale.h>
}

namespace video {

static constexpr int channels = 4;

PictureConverter::~PictureConverter()
{
  sws_freeContext(m_context);
}

PictureConverter::Side PictureConverter::SideOf(const AVFrame& frame)
{
  return {frame.width, frame.height, frame.format, frame.colorspace, frame.color_range == AVCOL_RANGE_JPEG};
}

void PictureConverter::Prepare(const Side& from, const Side& to)
{
  if (m_context && from == m_from && to == m_to)
    return;
  sws_freeContext(m_context);
  m_context = sws_getContext(
      from.width, from.height, AVPixelFormat(from.format), to.width, to.height, AVPixelFormat(to.format),
      SWS_BICUBIC | SWS_ACCURATE_RND | SWS_FULL_CHR_H_INT | SWS_FULL_CHR_H_INP, nullptr, nullptr, nullptr);
  if (!m_context)
    throw std::runtime_error("Pictures of this kind can't be converted");
  sws_setColorspaceDetails(m_context, sws_getCoefficients(from.colors), from.isFullRange,
                           sws_getCoefficients(to.colors), to.isFullRange, 0, 1 << 16, 1 << 16);
  m_from = from;
  m_to = to;
}

void PictureConverter::ToFrame(const std::uint8_t* rgba, int width, int height, AVFrame& frame)
{
  const Side to = SideOf(frame);
  Prepare({width, height, AV_PIX_FMT_RGBA, to.colors, true}, to);
  const int row = width * channels;
  const std::uint8_t* const planes[] = {rgba + std::ptrdiff_t(row) * (height - 1), nullptr, nullptr, nullptr};
  const int steps[] = {-row, 0, 0, 0};
  sws_scale(m_context, planes, steps, 0, height, frame.data, frame.linesize);
}

void PictureConverter::ToPicture(const AVFrame& frame, std::uint8_t* rgba, int width, int height)
{
  const Side from = SideOf(frame);
  Prepare(from, {width, height, AV_PIX_FMT_RGBA, from.colors, true});
  const int row = width * channels;
  std::uint8_t* const planes[] = {rgba + std::ptrdiff_t(row) * (height - 1), nullptr, nullptr, nullptr};
  const int steps[] = {-row, 0, 0, 0};
  sws_scale(m_context, frame.data, frame.linesize, 0, frame.height, planes, steps);
}

}  // namespace video
