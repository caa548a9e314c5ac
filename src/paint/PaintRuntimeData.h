#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "framework/Engine.h"

namespace vessa {

struct PaintTextureData;
struct Room;
enum class PaintResultType : std::int32_t;

// ID and colour of a room in the open picture, for listeners.
struct RuntimeRoom {
  int roomID = 0;
  Color color;
};
using RuntimeRoomPtr = std::shared_ptr<RuntimeRoom>;

// All rooms of one colour, and which of them are painted.
struct RuntimeRoomGroup {
  int groupID = 0;
  Color color;
  Color subColor;
  std::vector<RuntimeRoomPtr> remainRooms;   // rooms sorted by ID
  std::vector<RuntimeRoomPtr> paintedRooms;  // rooms in painting order
  std::vector<RuntimeRoomPtr> allRooms;      // rooms sorted by ID
};
using RuntimeRoomGroupPtr = std::shared_ptr<RuntimeRoomGroup>;

// Read-only view of the open picture's progress. The returned lists change while the player paints, so copy
// them to keep them.
class IPaintRuntimeData {
public:
  virtual ~IPaintRuntimeData() = default;
  virtual const std::vector<RuntimeRoomPtr>& GetRemainRooms() const = 0;
  virtual const std::vector<RuntimeRoomGroupPtr>& GetRemainGroups() const = 0;
  virtual const std::vector<RuntimeRoomPtr>& GetFinishedRooms() const = 0;  // rooms in painting order
  virtual const std::vector<RuntimeRoomGroupPtr>& GetFinishedGroups() const = 0;
  virtual RuntimeRoom* GetRoom(int roomID) const = 0;  // null if the room belongs to no colour
  virtual RuntimeRoomGroup* GetRoomGroup(int groupID) const = 0;
  virtual float CalculateTotalPaintProgress() const = 0;  // 0 to 1; exactly 1 only when all rooms are painted
  virtual bool IsWallpaper() const = 0;
};

// Position of a touch on a room, for listeners.
struct PaintParamsInfo {
  Vec3 triggeredWorldPos;
  Vec2 triggeredScreenPos;
  bool isPaintAllGroup = false;
};

// Records which rooms of the open picture are painted, and notifies listeners of painted rooms and completed
// colours.
class PaintRuntimeData : public IPaintRuntimeData, public std::enable_shared_from_this<PaintRuntimeData> {
public:
  void Initialize(const PaintTextureData& data);
  void Clear();

  // Marks the room as painted if the result is Success; ignores a second Success for the same room.
  // callEvent: whether listeners are notified of the touch, and of the colour if this was its last room.
  void OnPaintRoom(const Room& room, PaintResultType result, const PaintParamsInfo& info, bool callEvent);

  bool IsPainted(int roomID) const
  {
    return roomID >= 0 && roomID < int(m_rooms.size()) && m_rooms[roomID].isPainted;
  }
  bool HasPaintedRoom() const { return !m_finishedRooms.empty(); }
  bool IsFinishAll() const { return m_remainRooms.empty() && m_remainGroups.empty(); }
  // Marks the group as highlighted. Returns whether it was highlighted before.
  bool NoteHighlight(int groupID);

  const std::vector<RuntimeRoomPtr>& GetRemainRooms() const override { return m_remainRooms; }
  const std::vector<RuntimeRoomGroupPtr>& GetRemainGroups() const override { return m_remainGroups; }
  const std::vector<RuntimeRoomPtr>& GetFinishedRooms() const override { return m_finishedRooms; }
  const std::vector<RuntimeRoomGroupPtr>& GetFinishedGroups() const override { return m_finishedGroups; }
  RuntimeRoom* GetRoom(int roomID) const override;
  RuntimeRoomGroup* GetRoomGroup(int groupID) const override;
  float CalculateTotalPaintProgress() const override;
  bool IsWallpaper() const override { return m_isWallpaper; }

private:
  struct Entry {
    RuntimeRoomPtr room;
    bool isPainted = false;
  };
  void RaisePaintRoom(const Room& room, PaintResultType result, const PaintParamsInfo& info);

  std::string m_picNameID;
  bool m_isWallpaper = false;
  std::vector<Entry> m_rooms;                 // the index is the room ID
  std::vector<RuntimeRoomGroupPtr> m_groups;  // the index is the group ID, which starts at 1
  std::vector<RuntimeRoomPtr> m_remainRooms;  // rooms sorted by ID
  std::vector<RuntimeRoomGroupPtr> m_remainGroups;
  std::vector<RuntimeRoomPtr> m_finishedRooms;
  std::vector<RuntimeRoomGroupPtr> m_finishedGroups;
  std::vector<int> m_highlightedGroups;
};

}  // namespace vessa
