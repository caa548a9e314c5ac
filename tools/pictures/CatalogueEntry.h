#pragma once

#include <string>

#include "engine/base/Reflect.h"

namespace pictures {

struct Asset {
  std::string md5;  // of the file, as Base64
  std::string url;  // its path on the file servers
};
REFLECT(Asset, md5, url)

struct Assets {
  Asset picNpic;
  Asset picThumbnail;
  Asset picColorfulThumbnail;
  // Wallpapers have thumbnails of both shapes.
  Asset picWallpaperThumbnail;
  Asset picColorfulWallpaperThumbnail;
};
REFLECT(Assets, picNpic, picThumbnail, picColorfulThumbnail, picWallpaperThumbnail,
        picColorfulWallpaperThumbnail)

// What a catalogue has to know to put different pictures side by side.
struct Appearance {
  std::string scene;
  std::string colour;  // the mean
  int rooms = 0;
};
REFLECT(Appearance, scene, colour, rooms)

// A picture as the server's lists describe it.
struct CatalogueEntry {
  std::string picName;
  int picType = 0;
  std::string picClass;
  std::string picUnlockType;
  std::string picJigsawId;
  int picOrder = 0;
  Assets picAssets;
  int day = 0;           // of a cycle, on which it appears
  bool isDaily = false;  // it is also the picture of that day
  Appearance appearance;
};
REFLECT(CatalogueEntry, picName, picType, picClass, picUnlockType, picJigsawId, picOrder, picAssets, day,
        isDaily, appearance)

}  // namespace pictures
