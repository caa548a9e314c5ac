#pragma once

#include <string>

// Counts what the player has ever finished, also if it was deleted since. A picture is counted in full when
// its record has come.
namespace vessa::FinishedPictures {

int GetCount();
int GetDailyCount();
int GetCountInClass(const std::string& className);         // of all catalogues
int GetGalleryCountInClass(const std::string& className);  // what stands in its tab

// For the data set that keeps the pictures.
void Follow();
void BeginAnew();  // after it has forgotten them

}  // namespace vessa::FinishedPictures
