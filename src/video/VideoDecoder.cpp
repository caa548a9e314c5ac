#include "video/VideoDecoder.h"

#include <stdexcept>

namespace video {

namespace {

constexpr std::int64_t mostPixels = 2560 * 1440;
constexpr int mostStreams = 8;
// Number of packets in a row without a picture after which a file counts as damaged.
constexpr int mostFailures = 100;

}  // namespace

// Lets FFmpeg read the video through the caller's ReadFile function.
class VideoDecoder::SourceFile : public File {
public:
  SourceFile(std::size_t size, ReadFile read) : File(Use::Read), m_size(size), m_read(std::move(read)) {}

protected:
  std::size_t GetSize() const override { return m_size; }
  std::size_t Read(std::size_t place, std::uint8_t* to, std::size_t size) override
  {
    return m_read(place, to, size);
  }

private:
  const std::size_t m_size;
  const ReadFile m_read;
};

VideoDecoder::VideoDecoder(std::size_t fileSize, ReadFile read)
    : m_file(std::make_unique<SourceFile>(fileSize, std::move(read)))
{
  OpenFormat();
  OpenCodec();
  // Uses the length of the video stream, since the length of the file is only known in some versions of
  // FFmpeg and for some files.
  length = std::max<double>(0, double(m_stream->duration) * av_q2d(m_stream->time_base));
  if (!Next())
    throw std::runtime_error("There is no picture in it");
  width = m_frame->width;
  height = m_frame->height;
  const AVRational aspect = m_frame->sample_aspect_ratio;
  pixelAspect = aspect.num > 0 && aspect.den > 0 ? av_q2d(aspect) : 1;
}

static int RefuseOtherFiles(AVFormatContext*, AVIOContext**, const char*, int, AVDictionary**)
{
  return AVERROR(EPERM);
}

void VideoDecoder::OpenFormat()
{
  AVFormatContext* format = avformat_alloc_context();
  format->pb = m_file->GetContext();
  format->flags |= AVFMT_FLAG_CUSTOM_IO;
  format->io_open = &RefuseOtherFiles;
  format->max_streams = mostStreams;
  Check(avformat_open_input(&format, "", av_find_input_format("mp4"), nullptr), "It is no MP4 file");
  m_format.reset(format);
}

void VideoDecoder::OpenCodec()
{
  const int index = av_find_best_stream(m_format.get(), AVMEDIA_TYPE_VIDEO, -1, -1, nullptr, 0);
  if (index < 0 || m_format->streams[index]->codecpar->codec_id != AV_CODEC_ID_H264)
    throw std::runtime_error("It has no pictures in H.264");
  for (unsigned i = 0; i < m_format->nb_streams; ++i)
    m_format->streams[i]->discard = int(i) == index ? AVDISCARD_DEFAULT : AVDISCARD_ALL;
  m_stream = m_format->streams[index];

  const AVCodec* const decoder = avcodec_find_decoder(AV_CODEC_ID_H264);
  m_codec.reset(avcodec_alloc_context3(decoder));
  Check(avcodec_parameters_to_context(m_codec.get(), m_stream->codecpar), "Its pictures can't be read");
  m_codec->max_pixels = mostPixels;
  m_codec->thread_count = 1;
  Check(avcodec_open2(m_codec.get(), decoder, nullptr), "Its pictures can't be read");
}

void VideoDecoder::SendPacket()
{
  const int result = av_read_frame(m_format.get(), m_packet.get());
  if (result == AVERROR_EOF) {
    avcodec_send_packet(m_codec.get(), nullptr);
    return;
  }
  Check(result, "The file is damaged");
  if (m_packet->stream_index == m_stream->index)
    // Errors are ignored, so that a damaged picture is skipped.
    avcodec_send_packet(m_codec.get(), m_packet.get());
  av_packet_unref(m_packet.get());
}

bool VideoDecoder::Next()
{
  for (int failures = 0; failures < mostFailures; ++failures) {
    const int result = avcodec_receive_frame(m_codec.get(), m_next.get());
    if (result == 0) {
      std::swap(m_frame, m_next);
      return true;
    }
    if (result == AVERROR_EOF) {
      if (IsCut())
        throw std::runtime_error("The rest of it is missing");
      return false;
    }
    SendPacket();
  }
  throw std::runtime_error("The file is damaged");
}

// Returns whether the last picture ends much earlier than the video should.
bool VideoDecoder::IsCut() const
{
  constexpr double tolerance = 0.5;  // tolerance in seconds
  return GetEnd() + tolerance < length;
}

void VideoDecoder::GetPicture(std::uint8_t* rgba)
{
  m_converter.ToPicture(*m_frame, rgba, width, height);
}

double VideoDecoder::GetBegin() const
{
  const std::int64_t start = m_stream->start_time == AV_NOPTS_VALUE ? 0 : m_stream->start_time;
  return double(m_frame->best_effort_timestamp - start) * av_q2d(m_stream->time_base);
}

// Returns how long a picture is shown, in time units of the stream. Newer versions of FFmpeg have another
// name for the member.
template <class AnyFrame>
static std::int64_t GetDuration(const AnyFrame& frame)
{
  if constexpr (requires { frame.duration; })
    return frame.duration;
  else
    return frame.pkt_duration;
}

double VideoDecoder::GetEnd() const
{
  return GetBegin() + double(GetDuration(*m_frame)) * av_q2d(m_stream->time_base);
}

}  // namespace video
