#include "video/VideoModule.h"

#include "video/VideoDecoder.h"
#include "video/VideoEncoder.h"

namespace video {

static constexpr Module module{
    [](std::size_t fileSize, ReadFile read) -> std::unique_ptr<Decoder> {
      return std::make_unique<VideoDecoder>(fileSize, std::move(read));
    },
    [](int width, int height) -> std::unique_ptr<Encoder> {
      return std::make_unique<VideoEncoder>(width, height);
    },
};

extern "C" __attribute__((visibility("default"))) const Module* OpenVideoModule()
{
  av_log_set_level(AV_LOG_QUIET);  // turns off FFmpeg's log, as errors are reported as exceptions
  av_max_alloc(16 << 20);  // memory limit in bytes for a single buffer; damaged files can request much more
  return &module;
}

}  // namespace video
