#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

// What reads and writes videos. The libraries behind it would double the time in which the program starts, so
// they lie in a module beside it, which is opened for the first video (see engine/video/OpenVideoModule.h).
// It shares nothing with the program but plain memory. Pictures are RGBA, their rows from the bottom up. What
// fails throws.
namespace video {

class Decoder {
public:
  int width = 0, height = 0;
  double pixelAspect = 1;  // width of a pixel by its height
  double length = 0;       // in seconds

  virtual ~Decoder() = default;
  // It begins with the first picture. False: the present one is the last.
  virtual bool Next() = 0;
  virtual void GetPicture(std::uint8_t* rgba) = 0;
  virtual double GetBegin() const = 0;  // of the time in which it is seen
  virtual double GetEnd() const = 0;
};

class Encoder {
public:
  virtual ~Encoder() = default;
  // Pictures of another size are scaled.
  virtual void Add(const std::uint8_t* rgba, int width, int height, double seconds) = 0;
  virtual std::string Finish() = 0;  // the file
};

// Reads from a place in the file; returns how many bytes there were.
using ReadFile = std::function<std::size_t(std::size_t place, std::uint8_t* to, std::size_t size)>;

struct Module {
  std::unique_ptr<Decoder> (*decode)(std::size_t fileSize, ReadFile read);
  std::unique_ptr<Encoder> (*encode)(int width, int height);
};
constexpr const char* moduleFile = "vessa_video.so";
constexpr const char* moduleFunction = "OpenVideoModule";  // gives a const Module*

}  // namespace video
