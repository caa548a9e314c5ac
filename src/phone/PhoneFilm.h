#pragma once

#include <string>

#include "engine/base/Reflect.h"
#include "engine/video/VideoWriter.h"
#include "framework/Engine.h"

namespace vessa {

// Options for creating a video, which the game sends as JSON.
struct PhoneFilmOptions {
  std::string EndingImageFolder;  // folder with the frames of the closing animation; empty: there is none
  double LastFrameStayTime = 0;   // additional seconds for the last frame before the closing animation
  int EndingFPS = 30;
  std::string EndingImageNamePrefix;
};
REFLECT(PhoneFilmOptions, EndingImageFolder, LastFrameStayTime, EndingFPS, EndingImageNamePrefix)

// A video that is being written, and the number of its frames.
struct PhoneFilm {
  std::unique_ptr<VideoWriter> writer;  // null if the folder contains no frames
  int pictures = 0;
};
// Starts writing a video. Its frames are the JPEG files in "folder", in the order of their names, followed by
// the closing animation.
PhoneFilm MakePhoneFilm(const std::string& folder, const std::string& path, int fps,
                        const PhoneFilmOptions& options);

}  // namespace vessa
