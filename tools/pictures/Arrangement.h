#pragma once

#include <vector>

#include "pictures/CatalogueEntry.h"

namespace pictures {

// A picture of a list, which can tell more than its entry.
struct ListedPicture : CatalogueEntry {
  std::string season;          // of the year, in which it is new; none: any
  std::string largeThumbnail;  // its lines for the picture of a day, which is shown large
  bool isFree = false;         // never costs a video: something else invites to it
  bool isLater = false;        // came when the others had their days
};
REFLECT_FROM(ListedPicture, CatalogueEntry, season, largeThumbnail)

// Spreads the pictures over the days of a cycle, so that whatever day it is, the newest ones differ from one
// another, and one of the first is easy. The pieces of a jigsaw stay together. Each day also gets a square
// picture of its own, and every sixth picture costs a video, unless it is free. Later ones join a day, and
// move no other.
std::vector<ListedPicture> ArrangeByDays(std::vector<ListedPicture> entries);

}  // namespace pictures
