#pragma once

#include <string>
#include <vector>

#include "data/PictureSaveData.h"

// Checks whether the two thumbnails of a painting show its current state. Each image file contains a note
// that describes the state. After a crash or a lost file, the next start finds outdated images this way.
namespace vessa::PaintedImages {

// Returns the note for an image: "finished", or a hash of the areas that are painted.
std::string DescribeWork(const std::vector<StepInfo>& steps, bool isFinished);

// Unknown: the images were made by an older version, which wrote no notes.
enum class Match : std::uint8_t { Right, Unknown, Wrong };
// Compares the stored images with the stored painting. Called on a background thread.
Match Compare(const std::string& picNameID, bool isFinished);

}  // namespace vessa::PaintedImages
