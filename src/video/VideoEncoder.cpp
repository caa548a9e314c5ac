#include "video/VideoEncoder.h"

#include <cmath>
#include <cstring>

#include "video/File.h"

namespace video {

static constexpr AVRational tick{1, 90000};

// Lets FFmpeg write the video to memory and read it again.
class VideoEncoder::MemoryFile : public File {
public:
  MemoryFile(Use use, std::string& bytes) : File(use), m_bytes(bytes) {}

protected:
  std::size_t GetSize() const override { return m_bytes.size(); }
  std::size_t Read(std::size_t place, std::uint8_t* to, std::size_t size) override
  {
    return m_bytes.copy(reinterpret_cast<char*>(to), size, place);
  }
  void Write(std::size_t place, const std::uint8_t* from, std::size_t size) override
  {
    m_bytes.resize(std::max(m_bytes.size(), place + size));
    std::memcpy(m_bytes.data() + place, from, size);
  }

private:
  std::string& m_bytes;
};

VideoEncoder::VideoEncoder(int width, int height)
{
  OpenCodec(width & ~1, height & ~1);  // rounds down to even numbers, since 2 x 2 pixels share their colour
  OpenFormat();
}

VideoEncoder::~VideoEncoder() = default;

void VideoEncoder::OpenCodec(int width, int height)
{
  const AVCodec* const encoder = avcodec_find_encoder_by_name("libx264");
  m_codec.reset(avcodec_alloc_context3(encoder));
  m_codec->width = width;
  m_codec->height = height;
  m_codec->pix_fmt = AV_PIX_FMT_YUV420P;
  m_codec->colorspace = AVCOL_SPC_BT709;
  m_codec->color_primaries = AVCOL_PRI_BT709;
  m_codec->color_trc = AVCOL_TRC_BT709;
  m_codec->color_range = AVCOL_RANGE_MPEG;
  m_codec->time_base = tick;
  m_codec->framerate = {30, 1};
  m_codec->gop_size = 60;
  m_codec->max_b_frames = 0;  // without B-frames, encoded pictures keep their original order
  m_codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;

  AVDictionary* options = nullptr;
  av_dict_set(&options, "preset", "veryfast", 0);
  av_dict_set(&options, "crf", "9", 0);
  const int result = avcodec_open2(m_codec.get(), encoder, &options);
  av_dict_free(&options);
  Check(result, "No video can be encoded");

  m_frame->width = width;
  m_frame->height = height;
  m_frame->format = m_codec->pix_fmt;
  m_frame->colorspace = m_codec->colorspace;
  m_frame->color_range = m_codec->color_range;
  Check(av_frame_get_buffer(m_frame.get(), 0), "No room for a picture");
}

void VideoEncoder::OpenFormat()
{
  AVFormatContext* format = nullptr;
  Check(avformat_alloc_output_context2(&format, nullptr, "mp4", "video.mp4"), "No video file can be made");
  m_format.reset(format);
  m_file = std::make_unique<MemoryFile>(File::Use::Write, m_bytes);
  format->pb = m_file->GetContext();
  format->flags |= AVFMT_FLAG_CUSTOM_IO | AVFMT_FLAG_BITEXACT;
  format->opaque = this;
  format->io_open = &Reopen;
  format->io_close2 = &Close;

  AVStream* const stream = avformat_new_stream(format, nullptr);
  stream->time_base = tick;
  stream->avg_frame_rate = m_codec->framerate;
  Check(avcodec_parameters_from_context(stream->codecpar, m_codec.get()), "No video file can be made");

  AVDictionary* options = nullptr;
  av_dict_set(&options, "movflags", "+faststart", 0);  // puts the index at the start of the file
  const int result = avformat_write_header(format, &options);
  av_dict_free(&options);
  Check(result, "No video file can be made");
}

// Opens the file a second time, for reading. FFmpeg needs that to move the written data when it puts the
// index at the start.
int VideoEncoder::Reopen(AVFormatContext* format, AVIOContext** file, const char*, int, AVDictionary**)
{
  std::string& bytes = static_cast<VideoEncoder*>(format->opaque)->m_bytes;
  *file = (new MemoryFile(File::Use::Read, bytes))->GetContext();
  return 0;
}

int VideoEncoder::Close(AVFormatContext*, AVIOContext* file)
{
  delete static_cast<MemoryFile*>(static_cast<File*>(file->opaque));
  return 0;
}

void VideoEncoder::Add(const std::uint8_t* rgba, int width, int height, double seconds)
{
  Check(av_frame_make_writable(m_frame.get()), "No room for a picture");
  m_converter.ToFrame(rgba, width, height, *m_frame);
  m_frame->pts = std::llround(m_time / av_q2d(tick));
  m_time += seconds;
  m_lengths.push_back(std::llround(m_time / av_q2d(tick)) - m_frame->pts);
  Encode(m_frame.get());
}

void VideoEncoder::Encode(const AVFrame* frame)
{
  Check(avcodec_send_frame(m_codec.get(), frame), "A picture can't be encoded");
  for (;;) {
    const int result = avcodec_receive_packet(m_codec.get(), m_packet.get());
    if (result == AVERROR(EAGAIN) || result == AVERROR_EOF)
      return;
    Check(result, "A picture can't be encoded");
    m_packet->duration = m_lengths.front();
    m_lengths.pop_front();
    av_packet_rescale_ts(m_packet.get(), tick, m_format->streams[0]->time_base);
    Check(av_write_frame(m_format.get(), m_packet.get()), "A picture can't be written");
    av_packet_unref(m_packet.get());
  }
}

std::string VideoEncoder::Finish()
{
  Encode(nullptr);
  Check(av_write_trailer(m_format.get()), "The video file can't be finished");
  avio_flush(m_file->GetContext());
  return std::move(m_bytes);
}

}  // namespace video
