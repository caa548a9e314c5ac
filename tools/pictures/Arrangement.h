#pragma once

#include <vector>

#include "pictures/CatalogueEntry.h"

namespace pictures {

// A catalogue entry with additional data that decides its place in the lists.
struct ListedPicture : CatalogueEntry {
  std::string season;  // season of the year in which the picture is new, such as "easter"; "" for any time
  std::string largeThumbnail;  // URL of a large line drawing, shown if this is the picture of the day
  // whether players never have to watch a video to unlock the picture; set if other parts of the game link to
  // it
  bool isFree = false;
  bool isLater = false;  // whether the picture was added after all other pictures had got their days
};
REFLECT_FROM(ListedPicture, CatalogueEntry, season, largeThumbnail)

// Distributes the pictures over the days of a cycle. If possible, neighbouring pictures look different, and
// the second picture of each day is easy. Pieces of a jigsaw stay together. Every sixth picture costs a
// video, unless it is free, seasonal or the first one of its day. Pictures marked as later are added to
// existing days without moving others.
std::vector<ListedPicture> ArrangeByDays(std::vector<ListedPicture> entries);

}  // namespace pictures
