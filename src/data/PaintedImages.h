#pragma once

#include <string>
#include <vector>

#include "data/PictureSaveData.h"

// Checks whether the two thumbnails of a painting show its current state. Each image file contains a note
// that describes the state. After a crash or a lost file, the next start finds outdated images this way.
namespace vessa::PaintedImages {

// Returns the note that is stored in an image to identify the painting's state: "finished", or a hash of the
// painted areas.
std::string DescribeWork(const std::vector<StepInfo>& steps, bool isFinished);

// Unknown: an image has no note, since it comes from the server or from an older version, and may be
// outdated.
enum class Match : std::uint8_t { Right, Unknown, Wrong };
// Compares the stored images with the stored painting. Called on a background thread.
Match Compare(const std::string& picNameID, bool isFinished);

}  // namespace vessa::PaintedImages
