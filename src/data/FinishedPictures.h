#pragma once

#include <string>

// Counts the pictures that the player has ever finished, including deleted ones. A picture counts for its
// class only when its catalogue entry is known.
namespace vessa::FinishedPictures {

int GetCount();
int GetDailyCount();
// Returns the number of finished pictures of this class, from all catalogues.
int GetCountInClass(const std::string& className);
// Returns the number of finished pictures that belong to the gallery tab of this class.
int GetGalleryCountInClass(const std::string& className);

// Starts to listen for new catalogue entries. Called once by PlayerDataProxy, which stores the finished
// pictures.
void Follow();
void BeginAnew();  // Resets the counts after all finished pictures were deleted.

}  // namespace vessa::FinishedPictures
