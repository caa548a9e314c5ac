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

struct RuntimeRoom {
  int roomID = 0;
  Color color;
};
using RuntimeRoomPtr = std::shared_ptr<RuntimeRoom>;

struct RuntimeRoomGroup {
  int groupID = 0;
  Color color;
  Color subColor;
  std::vector<RuntimeRoomPtr> remainRooms;   // by their ids
  std::vector<RuntimeRoomPtr> paintedRooms;  // in painting order
  std::vector<RuntimeRoomPtr> allRooms;      // by their ids
};
using RuntimeRoomGroupPtr = std::shared_ptr<RuntimeRoomGroup>;

// How far the open picture is, for everybody who only looks. Who keeps a list copies it.
class IPaintRuntimeData {
public:
  virtual ~IPaintRuntimeData() = default;
  virtual const std::vector<RuntimeRoomPtr>& GetRemainRooms() const = 0;
  virtual const std::vector<RuntimeRoomGroupPtr>& GetRemainGroups() const = 0;
  virtual const std::vector<RuntimeRoomPtr>& GetFinishedRooms() const = 0;  // in painting order
  virtual const std::vector<RuntimeRoomGroupPtr>& GetFinishedGroups() const = 0;
  virtual RuntimeRoom* GetRoom(int roomID) const = 0;  // null: no colour lists it
  virtual RuntimeRoomGroup* GetRoomGroup(int groupID) const = 0;
  virtual float CalculateTotalPaintProgress() const = 0;  // 1 only when nothing remains
  virtual bool IsWallpaper() const = 0;
};

// Where a paint was triggered.
struct PaintParamsInfo {
  Vec3 triggeredWorldPos;
  Vec2 triggeredScreenPos;
  bool isPaintAllGroup = false;
};

class PaintRuntimeData : public IPaintRuntimeData, public std::enable_shared_from_this<PaintRuntimeData> {
public:
  void Initialize(const PaintTextureData& data);
  void Clear();

  // Notes one attempt. A room that is painted already changes nothing and raises nothing. callEvent:
  // listeners hear of it, and of a colour that it has finished.
  void OnPaintRoom(const Room& room, PaintResultType result, const PaintParamsInfo& info, bool callEvent);

  bool IsPainted(int roomID) const
  {
    return roomID >= 0 && roomID < int(m_rooms.size()) && m_rooms[roomID].isPainted;
  }
  bool HasPaintedRoom() const { return !m_finishedRooms.empty(); }
  bool IsFinishAll() const { return m_remainRooms.empty() && m_remainGroups.empty(); }
  // False the first time that it is asked of a group.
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
  std::vector<Entry> m_rooms;                 // by id
  std::vector<RuntimeRoomGroupPtr> m_groups;  // by id, from 1
  std::vector<RuntimeRoomPtr> m_remainRooms;  // by their ids
  std::vector<RuntimeRoomGroupPtr> m_remainGroups;
  std::vector<RuntimeRoomPtr> m_finishedRooms;
  std::vector<RuntimeRoomGroupPtr> m_finishedGroups;
  std::vector<int> m_highlightedGroups;
};

}  // namespace vessa
