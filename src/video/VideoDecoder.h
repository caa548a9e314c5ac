#pragma once

#include "video/Ffmpeg.h"
#include "video/File.h"
#include "video/PictureConverter.h"
#include "video/VideoModule.h"

namespace video {

// Reads MP4 files with H.264 video. They can come from any server, so other formats and references to other
// files are refused, and the number of streams and the size of pictures are limited.
class VideoDecoder : public Decoder {
public:
  // Also reads the first picture; throws if the file can't be read.
  VideoDecoder(std::size_t fileSize, ReadFile read);

  bool Next() override;
  void GetPicture(std::uint8_t* rgba) override;
  double GetBegin() const override;
  double GetEnd() const override;

private:
  class SourceFile;
  struct CloseFormat {
    void operator()(AVFormatContext* format) const { avformat_close_input(&format); }
  };
  void OpenFormat();
  void OpenCodec();
  void SendPacket();
  bool IsCut() const;

  std::unique_ptr<File> m_file;
  std::unique_ptr<AVFormatContext, CloseFormat> m_format;
  const AVStream* m_stream = nullptr;
  Codec m_codec;
  Frame m_frame{av_frame_alloc()}, m_next{av_frame_alloc()};
  Packet m_packet{av_packet_alloc()};
  PictureConverter m_converter;
};

}  // namespace video
