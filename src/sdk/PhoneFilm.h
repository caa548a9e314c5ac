#pragma once

#include <string>

#include "engine/base/Reflect.h"
#include "engine/video/VideoWriter.h"
#include "framework/Engine.h"

namespace vessa {

// What the game asks of a film besides its pictures.
struct PhoneFilmOptions {
  std::string EndingImageFolder;  // with the pictures of its end; empty: it has none
  double LastFrameStayTime = 0;   // how long the last picture before them rests, in seconds
  int EndingFPS = 30;
  std::string EndingImageNamePrefix;
};
REFLECT(PhoneFilmOptions, EndingImageFolder, LastFrameStayTime, EndingFPS, EndingImageNamePrefix)

struct PhoneFilm {
  std::unique_ptr<VideoWriter> writer;  // null: there are no pictures
  int pictures = 0;
};
// Makes a film of the pictures in a folder, in the order of their names.
PhoneFilm MakePhoneFilm(const std::string& folder, const std::string& path, int fps,
                        const PhoneFilmOptions& options);

}  // namespace vessa
