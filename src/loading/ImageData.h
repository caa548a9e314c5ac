#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// A room (region) in a picture file. The members of this record and of the following ones are named like the
// keys in the file's JSON.
struct RoomData {
  int id = 0;
  int parent = -1;  // ID of the enclosing room; -1: this isn't a sub-room
  int valid = 0;
  int notPaintCol = 0;
  int px = 0, py = 0;  // pixel where the room's number is shown; row 0 is at the bottom
  int pr = 0;          // radius of the free area around the number, in pixels
  int R = 0, G = 0, B = 0;
  int useAreaData = 0;  // 1: RoomAreaData lists the pixels of this room
};
REFLECT(RoomData, id, parent, valid, notPaintCol, px, py, pr, R, G, B, useAreaData)

// Rooms that are painted in the same colour.
struct RoomGroupData {
  int id = 0;
  std::vector<int> roomIds;
  int R = 0, G = 0, B = 0;
  int SR = 0, SG = 0, SB = 0;  // a second colour; all 0: none
};
REFLECT(RoomGroupData, id, roomIds, R, G, B, SR, SG, SB)

// An item that is hidden in the picture, see PaintCollectionCtrl.
struct ImageItemData {
  std::string itemName;
  std::string itemType;
  std::vector<int> roomdIds;
  int cx = 0, cy = 0;
};
REFLECT(ImageItemData, itemName, itemType, roomdIds, cx, cy)

// The JSON part of a picture file: rooms, colours, and how the picture is drawn.
struct ImageMetaData {
  std::vector<RoomData> roomDatas;
  std::vector<RoomGroupData> roomGroupsData;  // empty: rooms are grouped by colour
  std::vector<ImageItemData> itemDatas;
  int colorDiff = 0;
  int lineFactorDiff = 0;
  int size = 0;
  int width = 0, height = 0;
  int useOriginLineColor = 0;
  int useOriginPicColor = 0;
  int useCustomLineColor = 0;
  int customLineColor_R = 0, customLineColor_G = 0, customLineColor_B = 0;
  int hasDividedArea = 0;
  int useLineCutout = 1;
  double lineCutoutThreshold = 0.5;
  double scaleNumWhenOver100 = 1;
};
REFLECT(ImageMetaData, roomDatas, roomGroupsData, itemDatas, colorDiff, lineFactorDiff, size, width, height,
        useOriginLineColor, useOriginPicColor, useCustomLineColor, customLineColor_R, customLineColor_G,
        customLineColor_B, hasDividedArea, useLineCutout, lineCutoutThreshold, scaleNumWhenOver100)

// The pixels of a room, as runs: run k starts at pixel indexList[k] and has sizeList[k] pixels.
struct RoomAreaRawData {
  int roomID = 0;
  std::vector<int> indexList;
  std::vector<int> sizeList;
};
REFLECT(RoomAreaRawData, roomID, indexList, sizeList)

// The pixels of all rooms whose RoomData::useAreaData is 1. Other rooms are found by a flood fill.
struct RoomAreaData {
  std::vector<RoomAreaRawData> datas;
};
REFLECT(RoomAreaData, datas)

// A parsed picture file. The images are still encoded.
struct ImageData {
  static constexpr int longestSide = 4096;  // in pixels; larger images aren't decoded

  ImageMetaData metaData;
  std::string imageBytes;               // line drawing; alpha is the strength of the lines
  std::string imageIconBytes;           // thumbnail of the unpainted picture
  std::string imageOriginalColorBytes;  // the picture in its original colours; empty: rooms have flat colours
  std::string roomAreaDataBytes;        // compressed RoomAreaData; empty: none
};

// Reads and writes picture files: a flag byte, an optional key byte, then three to five blocks, each after
// its length. Functions that read return nullopt for damaged files and log an error.
namespace ImageDataParser {

inline constexpr std::uint8_t kFlag_Compress = 1;
inline constexpr std::uint8_t kFlag_Encode = 2;

std::optional<ImageData> ToImageData(std::string_view file);
std::string ToImageDataBytes(const ImageData& data);
std::string ToImageDataBytesAndEncode(const ImageData& data, std::uint8_t key);
std::string RoomAreaDataToBytes(const RoomAreaData& data);
std::optional<RoomAreaData> RoomAreaDataFromBytes(std::string_view bytes);

}  // namespace ImageDataParser

// Decodes and encodes downloaded bundles, which are scrambled by XOR with a key byte.
namespace AssetbundleDataParser {

inline constexpr std::uint8_t kFlag_Encode = 1;

std::optional<std::string> DecodeBundleBytes(std::string_view bytes);
std::string EncodeBundleBytes(std::string_view payload);

}  // namespace AssetbundleDataParser

}  // namespace vessa
