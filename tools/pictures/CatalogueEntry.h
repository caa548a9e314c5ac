#pragma once

#include <string>

#include "engine/base/Reflect.h"

namespace pictures {

struct Asset {
  std::string md5;  // MD5 checksum of the file, in Base64; can be empty
  std::string url;  // path on the file servers
};
REFLECT(Asset, md5, url)

struct Assets {
  Asset picNpic;
  Asset picThumbnail;
  Asset picColorfulThumbnail;
  // Thumbnails of a wallpaper in its own shape; those above are square. Empty for other pictures.
  Asset picWallpaperThumbnail;
  Asset picColorfulWallpaperThumbnail;
};
REFLECT(Assets, picNpic, picThumbnail, picColorfulThumbnail, picWallpaperThumbnail,
        picColorfulWallpaperThumbnail)

// Data for comparing pictures, so that neighbours in a list look different.
struct Appearance {
  std::string scene;
  std::string colour;  // mean colour, "#rrggbb"
  int rooms = 0;
};
REFLECT(Appearance, scene, colour, rooms)

// A picture as described in the server's lists.
struct CatalogueEntry {
  std::string picName;
  int picType = 0;
  std::string picClass;
  std::string picUnlockType;
  std::string picJigsawId;
  int picOrder = 0;
  Assets picAssets;
  int day = 0;           // day of the repeating cycle on which the picture appears
  bool isDaily = false;  // whether it can be the picture of a day
  Appearance appearance;
};
REFLECT(CatalogueEntry, picName, picType, picClass, picUnlockType, picJigsawId, picOrder, picAssets, day,
        isDaily, appearance)

}  // namespace pictures
