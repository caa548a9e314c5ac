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

// A loaded picture that can be painted: its rooms, colours and line texture.
struct PaintTextureData {
  std::string picNameID;
  std::shared_ptr<GridCoreData> gridData;
  std::vector<RoomGroupPtr> roomGroups;  // sorted by number in the palette
  std::vector<RoomPtr> rooms;            // rooms sorted by ID, without sub-rooms

  std::shared_ptr<Texture> lineTexture;
  bool useOriginalLineTexColors = false;
  std::shared_ptr<Pixels> lineTextureColors;  // null unless the lines have colours of their own
  bool useOriginalPicColors = false;
  std::shared_ptr<Texture> originalColorTex;
  std::shared_ptr<const Pixels> originalColors;  // half-size copy of originalColorTex, for drawing thumbnails
  bool useCustomLineColor = false;
  Color32 customLineColor{0, 0, 0};

  int colorDiff = 0;
  int lineFactorDiff = 0;
  bool useLineCutout = true;
  float lineCutoutThreshold = 0.5f;
  float scaleNumWhenOver100 = 1;
  float bgGrayFactor = 0;  // grey of unpainted rooms: 0 is white, 1 as dark as the room's colour
  bool hasDividedArea = false;
  bool isExtrudeRoomOutline = false;

  int GetWidth() const { return gridData->width; }
  int GetHeight() const { return gridData->height; }
  bool IsWallpaper() const { return GetWidth() * 2 == GetHeight(); }
  Room* GetRoom(int roomID) const;             // null for unknown IDs and for sub-rooms
  Room* FindRoomAt(int gx, int gy) const;      // returns the enclosing room instead of a sub-room
  RoomGroup* GetRoomGroup(int groupID) const;  // null for unknown IDs

  void ProcessData();  // updates m_roomsById; must be called after "rooms" has changed

private:
  std::vector<Room*> m_roomsById;  // the index is the room ID; a sub-room's ID leads to its enclosing room
};
using PaintTextureDataPtr = std::shared_ptr<PaintTextureData>;

// Finds the rooms of a picture from its pixels and the records in its file. Thread-safe. Setting the flag
// "stop" cancels the search.
namespace RoomFinder {

// Returns the rooms sorted by ID, and fills grid.roomIDs. Invalid records are skipped and logged.
std::vector<RoomPtr> FindRooms(const ImageMetaData& metaData, const RoomAreaData* areas, GridCoreData& grid,
                               bool extrudeOutline, const std::atomic<bool>& stop);
// Finds the rooms of a picture without a file, from its image in colours.
std::vector<RoomPtr> FindRooms(const Pixels& colors, GridCoreData& grid, const std::atomic<bool>& stop);
std::vector<RoomGroupPtr> GroupRooms(const ImageMetaData& metaData, const std::vector<RoomPtr>& rooms,
                                     RoomGroupSortType sortType, int groupCountLimit);

}  // namespace RoomFinder

}  // namespace vessa
