#pragma once

#include "sample/SampleMethod.h"

// Helper functions for methods that return pictures.
namespace vessa::SamplePages {

using Pictures = std::vector<const SamplePicture*>;

JsonValue MakePage(const SampleQuestion& question, const Pictures& pictures, bool isEnd);
JsonValue MakePage(JsonValue records, bool isEnd);

// Returns the listed pictures that pass the filter, newest first. Pictures of the same day keep the order of
// the content.
Pictures FindPictures(const SampleQuestion& question,
                      const std::function<bool(const SamplePicture& picture, DateTime date)>& filter);

}  // namespace vessa::SamplePages
