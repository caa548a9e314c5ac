#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Reflect.h"

namespace vessa {

// One closed region of a picture, as its file lists it. Rows count from the bottom.
struct RoomData {
  std::int32_t id = 0;
  std::int32_t parent = -1;      // the room it is painted with, if it is a sub-room
  std::int32_t valid = 0;        // it can be painted
  std::int32_t notPaintCol = 0;  // it stays white
  std::int32_t px = 0, py = 0;   // where filling begins and the number stands
  std::int32_t pr = 0;           // radius of the free circle there
  std::int32_t R = 0, G = 0, B = 0;
  std::int32_t useAreaData = 0;  // its pixels stand in the file
};
REFLECT(RoomData, id, parent, valid, notPaintCol, px, py, pr, R, G, B, useAreaData)

// The rooms of one number.
struct RoomGroupData {
  std::int32_t id = 0;
  std::vector<std::int32_t> roomIds;
  std::int32_t R = 0, G = 0, B = 0;
  std::int32_t SR = 0, SG = 0, SB = 0;  // a second colour; black: there is none
};
REFLECT(RoomGroupData, id, roomIds, R, G, B, SR, SG, SB)

struct ImageItemData {
  std::string itemName;
  std::string itemType;
  std::vector<std::int32_t> roomdIds;
  std::int32_t cx = 0, cy = 0;
};
REFLECT(ImageItemData, itemName, itemType, roomdIds, cx, cy)

struct ImageMetaData {
  std::vector<RoomData> roomDatas;
  std::vector<RoomGroupData> roomGroupsData;  // empty: rooms are grouped by their colours
  std::vector<ImageItemData> itemDatas;
  std::int32_t colorDiff = 0;       // how far the channels of one group may differ
  std::int32_t lineFactorDiff = 0;  // pixels of at least 255 minus this strength are line
  std::int32_t size = 0, width = 0, height = 0;
  std::int32_t useOriginLineColor = 0;
  std::int32_t useOriginPicColor = 0;
  std::int32_t useCustomLineColor = 0;
  std::int32_t customLineColor_R = 0, customLineColor_G = 0, customLineColor_B = 0;
  std::int32_t hasDividedArea = 0;
  std::int32_t useLineCutout = 1;
  double lineCutoutThreshold = 0.5;
  double scaleNumWhenOver100 = 1;
};
REFLECT(ImageMetaData, roomDatas, roomGroupsData, itemDatas, colorDiff, lineFactorDiff, size, width, height,
        useOriginLineColor, useOriginPicColor, useCustomLineColor, customLineColor_R, customLineColor_G,
        customLineColor_B, hasDividedArea, useLineCutout, lineCutoutThreshold, scaleNumWhenOver100)

// A room's pixels as runs: each begins at an index (column + row x width) and has a length.
struct RoomAreaRawData {
  std::int32_t roomID = 0;
  std::vector<std::int32_t> indexList;
  std::vector<std::int32_t> sizeList;
};
REFLECT(RoomAreaRawData, roomID, indexList, sizeList)

struct RoomAreaData {
  std::vector<RoomAreaRawData> datas;
};
REFLECT(RoomAreaData, datas)

// The content of a picture file. Images and areas stay as they are stored; an empty one is absent.
struct ImageData {
  ImageMetaData metaData;
  std::string imageBytes;               // line image: its alpha is the strength of the lines
  std::string imageIconBytes;           // thumbnail
  std::string imageOriginalColorBytes;  // the picture in its own colours
  std::string roomAreaDataBytes;        // compressed RoomAreaData
};

}  // namespace vessa
