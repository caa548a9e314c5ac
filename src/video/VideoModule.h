#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

// Interface of the module that reads and writes videos. Its libraries would slow down the program's start, so
// the module is loaded for the first video (see engine/video/OpenVideoModule.h). Pictures are in RGBA, the
// bottom row first. Errors are thrown as exceptions.
namespace video {

// Reads the pictures of a video one after the other.
class Decoder {
public:
  int width = 0, height = 0;
  double pixelAspect = 1;  // width of a pixel divided by its height
  double length = 0;       // length of the video in seconds

  virtual ~Decoder() = default;
  // Goes to the next picture. The first one is available from the start. Returns false after the last
  // picture.
  virtual bool Next() = 0;
  virtual void GetPicture(std::uint8_t* rgba) = 0;
  // Time at which the picture appears, in seconds; GetEnd() is when it disappears.
  virtual double GetBegin() const = 0;
  virtual double GetEnd() const = 0;
};

// Makes a video from single pictures.
class Encoder {
public:
  virtual ~Encoder() = default;
  // Adds a picture that is shown for this number of seconds. It is scaled if it has another size than the
  // video.
  virtual void Add(const std::uint8_t* rgba, int width, int height, double seconds) = 0;
  virtual std::string Finish() = 0;  // returns the bytes of the MP4 file
};

// Reads from an offset in the file. Returns the number of bytes read.
using ReadFile = std::function<std::size_t(std::size_t place, std::uint8_t* to, std::size_t size)>;

// The functions that the module provides.
struct Module {
  std::unique_ptr<Decoder> (*decode)(std::size_t fileSize, ReadFile read);
  std::unique_ptr<Encoder> (*encode)(int width, int height);
};
constexpr const char* moduleFile = "vessa_video.so";
constexpr const char* moduleFunction = "OpenVideoModule";  // name of a function that returns a const Module*

}  // namespace video
