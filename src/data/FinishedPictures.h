#pragma once

#include <string>

// Counts the pictures that the player has ever finished, including deleted ones. A picture counts for its
// class only when its catalogue entry is known.
namespace vessa::FinishedPictures {

int GetCount();
int GetDailyCount();
int GetCountInClass(const std::string& className);  // pictures of this class in all catalogues
// pictures that belong to the gallery tab of this class
int GetGalleryCountInClass(const std::string& className);

// Called by PlayerDataProxy, which stores the finished pictures.
void Follow();
void BeginAnew();  // Resets the counts after all finished pictures were deleted.

}  // namespace vessa::FinishedPictures
