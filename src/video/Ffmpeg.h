#pragma once

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include <memory>

// Smart pointers for FFmpeg's objects, and exceptions for its errors.
namespace video {

// Deleter for smart pointers. "free" is the FFmpeg function that it calls.
template <auto free>
struct Free {
  template <class T>
  void operator()(T* object) const
  {
    free(&object);
  }
};
using Packet = std::unique_ptr<AVPacket, Free<av_packet_free>>;
using Frame = std::unique_ptr<AVFrame, Free<av_frame_free>>;
using Codec = std::unique_ptr<AVCodecContext, Free<avcodec_free_context>>;

int Check(int result, const char* action);  // returns the result, or throws if it is an error code

}  // namespace video
