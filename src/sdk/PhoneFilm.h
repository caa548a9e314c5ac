#pragma once

#include <string>

#include "engine/base/Reflect.h"
#include "engine/video/VideoWriter.h"
#include "framework/Engine.h"

namespace vessa {

// Options for creating a video, which the game sends as JSON.
struct PhoneFilmOptions {
  std::string EndingImageFolder;  // folder with the pictures of the ending; empty if there is no ending
  double LastFrameStayTime = 0;   // additional seconds for the last picture before the ending
  int EndingFPS = 30;
  std::string EndingImageNamePrefix;
};
REFLECT(PhoneFilmOptions, EndingImageFolder, LastFrameStayTime, EndingFPS, EndingImageNamePrefix)

// A video that is being written, and the number of its pictures.
struct PhoneFilm {
  std::unique_ptr<VideoWriter> writer;  // null if there are no pictures
  int pictures = 0;
};
// Starts writing a video from the pictures in "folder", in the order of their names.
PhoneFilm MakePhoneFilm(const std::string& folder, const std::string& path, int fps,
                        const PhoneFilmOptions& options);

}  // namespace vessa
