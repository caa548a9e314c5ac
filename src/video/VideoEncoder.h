#pragma once

#include <deque>
#include <string>

#include "video/Ffmpeg.h"
#include "video/PictureConverter.h"
#include "video/VideoModule.h"

namespace video {

// Writes MP4 files with H.264 video, 4:2:0 colours and the index at the start, which phones and browsers can
// play.
class VideoEncoder : public Encoder {
public:
  VideoEncoder(int width, int height);
  ~VideoEncoder() override;

  void Add(const std::uint8_t* rgba, int width, int height, double seconds) override;
  std::string Finish() override;

private:
  class MemoryFile;
  static int Reopen(AVFormatContext* format, AVIOContext** file, const char*, int, AVDictionary**);
  static int Close(AVFormatContext*, AVIOContext* file);
  void OpenCodec(int width, int height);
  void OpenFormat();
  void Encode(const AVFrame* frame);

  std::string m_bytes;
  std::unique_ptr<MemoryFile> m_file;
  std::unique_ptr<AVFormatContext, decltype(&avformat_free_context)> m_format{nullptr, avformat_free_context};
  Codec m_codec;
  Frame m_frame{av_frame_alloc()};
  Packet m_packet{av_packet_alloc()};
  PictureConverter m_converter;
  double m_time = 0;  // start time of the next picture, in seconds
  // Durations of the pictures that are being encoded, in ticks of 1/90000 s.
  std::deque<std::int64_t> m_lengths;
};

}  // namespace video
