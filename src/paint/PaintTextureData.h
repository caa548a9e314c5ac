#pragma once

#include <atomic>
#include <string>
#include <vector>

#include "engine/drawing/Texture.h"
#include "paint/GridCoreData.h"
#include "paint/PaintSetting.h"
#include "paint/Room.h"

namespace vessa {

struct ImageMetaData;
struct RoomAreaData;

// A picture, ready to be painted.
struct PaintTextureData {
  std::string picNameID;
  std::shared_ptr<GridCoreData> gridData;
  std::vector<RoomGroupPtr> roomGroups;  // in the order of the palette
  std::vector<RoomPtr> rooms;            // by their ids, without sub-rooms

  std::shared_ptr<Texture> lineTexture;
  bool useOriginalLineTexColors = false;
  std::shared_ptr<Pixels> lineTextureColors;  // where the lines keep their own colours
  bool useOriginalPicColors = false;
  std::shared_ptr<Texture> originalColorTex;
  std::shared_ptr<const Pixels> originalColors;  // the same for thumbnails, half as wide and high
  bool useCustomLineColor = false;
  Color32 customLineColor{0, 0, 0};

  int colorDiff = 0;
  int lineFactorDiff = 0;
  bool useLineCutout = true;
  float lineCutoutThreshold = 0.5f;
  float scaleNumWhenOver100 = 1;
  float bgGrayFactor = 0;  // how much of an unpainted room's colour shows, as grey; 0: it is white
  bool hasDividedArea = false;
  bool isExtrudeRoomOutline = false;

  int GetWidth() const { return gridData->width; }
  int GetHeight() const { return gridData->height; }
  bool IsWallpaper() const { return GetWidth() * 2 == GetHeight(); }
  Room* GetRoom(int roomID) const;             // null: there is none, or it is a sub-room
  Room* FindRoomAt(int gx, int gy) const;      // a sub-room means the room around it
  RoomGroup* GetRoomGroup(int groupID) const;  // null: there is none

  void ProcessData();  // after the rooms have changed

private:
  std::vector<Room*> m_roomsById;  // also for the ids of sub-rooms, which lead to the room around them
};
using PaintTextureDataPtr = std::shared_ptr<PaintTextureData>;

// What the file of a picture says about its rooms, applied to its pixels. For any thread; a set flag ends
// them early.
namespace RoomFinder {

// Fills the grid's roomIDs. Records that make no sense are left out and logged once.
std::vector<RoomPtr> FindRooms(const ImageMetaData& metaData, const RoomAreaData* areas, GridCoreData& grid,
                               bool extrudeOutline, const std::atomic<bool>& stop);
// The same without a file, from the picture in its colours.
std::vector<RoomPtr> FindRooms(const Pixels& colors, GridCoreData& grid, const std::atomic<bool>& stop);
std::vector<RoomGroupPtr> GroupRooms(const ImageMetaData& metaData, const std::vector<RoomPtr>& rooms,
                                     RoomGroupSortType sortType, int groupCountLimit);

}  // namespace RoomFinder

}  // namespace vessa
