/*
 * Keeps count of the painted rooms and groups of one picture. Initialize builds tables indexed by
 * ID and lists of what remains. OnPaintRoom moves a room, and its group after the last room, to
 * the finished lists and then raises the events. The lists share the same RuntimeRoom objects. The
 * lists of remaining rooms must stay sorted by ID, because Remove relies on it.
 */
#include "paint/PaintRuntimeData.h"

#include <algorithm>

#include "framework/events/Paint.h"
#include "paint/PaintController.h"
#include "paint/PaintTextureData.h"

namespace vessa {

static constexpr float mostBeforeTheEnd = 0.998f;

void PaintRuntimeData::Initialize(const PaintTextureData& data)
{
  Clear();
  m_picNameID = data.picNameID;
  m_isWallpaper = data.IsWallpaper();
  m_groups.push_back(nullptr);  // index 0 stays empty, because group IDs start at 1
  // Groups must come in order of ID without gaps, because GetRoomGroup uses the ID as the index
  // into m_groups.
  for (const RoomGroupPtr& source : data.roomGroups) {
    const auto group = std::make_shared<RuntimeRoomGroup>();
    group->groupID = source->groupID;
    group->color = source->color;
    group->subColor = source->subColor;
    for (const RoomPtr& room : source->rooms) {
      const auto entry = std::make_shared<RuntimeRoom>(RuntimeRoom{room->roomID, room->color});
      // Rooms may come in any order of ID. IDs 3 and 7 alone give eight entries, and GetRoom
      // returns null for the unused ones.
      if (room->roomID >= int(m_rooms.size()))
        m_rooms.resize(room->roomID + 1);
      m_rooms[room->roomID].room = entry;
      m_remainRooms.push_back(entry);
      group->allRooms.push_back(entry);
    }
    // Sorted before the copy, so that remainRooms is in order too.
    std::ranges::sort(group->allRooms, {}, &RuntimeRoom::roomID);
    group->remainRooms = group->allRooms;
    m_groups.push_back(group);
    m_remainGroups.push_back(group);
  }
  std::ranges::sort(m_remainRooms, {}, &RuntimeRoom::roomID);
}

void PaintRuntimeData::Clear()
{
  m_picNameID.clear();
  m_isWallpaper = false;
  m_rooms.clear();
  m_groups.clear();
  m_remainRooms.clear();
  m_remainGroups.clear();
  m_finishedRooms.clear();
  m_finishedGroups.clear();
  m_highlightedGroups.clear();
}

// Removes a room by binary search. The rooms must be sorted by ID.
static void Remove(std::vector<RuntimeRoomPtr>& rooms, int roomID)
{
  // For a missing ID this finds the next larger one: with 2, 5 and 9, a search for 6 stops at 9.
  // The comparison below then keeps 9 in the list.
  const auto place = std::ranges::lower_bound(rooms, roomID, {}, &RuntimeRoom::roomID);
  if (place != rooms.end() && (*place)->roomID == roomID)
    rooms.erase(place);
}

void PaintRuntimeData::OnPaintRoom(const Room& room, PaintResultType result, const PaintParamsInfo& info,
                                   bool callEvent)
{
  if (result != PaintResultType::Success) {
    if (callEvent)
      RaisePaintRoom(room, result, info);
    return;
  }
  RuntimeRoomGroup* const group = GetRoomGroup(room.groupID);
  // A repeated paint ends here without an event, so a room is counted once.
  if (!GetRoom(room.roomID) || !group || IsPainted(room.roomID))
    return;
  Entry& entry = m_rooms[room.roomID];
  entry.isPainted = true;
  m_finishedRooms.push_back(entry.room);
  group->paintedRooms.push_back(entry.room);
  Remove(m_remainRooms, room.roomID);
  Remove(group->remainRooms, room.roomID);
  const bool isGroupFinished = group->remainRooms.empty();
  if (isGroupFinished) {
    m_finishedGroups.push_back(m_groups[room.groupID]);
    std::erase(m_remainGroups, m_groups[room.groupID]);
  }

  // The lists are up to date by now, so handlers see the new progress.
  if (callEvent)
    RaisePaintRoom(room, result, info);
  if (!isGroupFinished)
    return;
  PaintController* const controller = PaintController::InstanceNotAutoCreate();
  // The selection is cleared even if callEvent is false, and before onFinishRoomGroup is raised.
  if (controller && controller->GetCurrentSelectedGroupID() == room.groupID)
    controller->ClearSelectedGroupID();
  if (callEvent)
    GameResponse::Paint::onFinishRoomGroup.Raise({m_picNameID, room.groupID, shared_from_this()});
}

void PaintRuntimeData::RaisePaintRoom(const Room& room, PaintResultType result, const PaintParamsInfo& info)
{
  // shared_from_this needs this object to be owned by a shared_ptr.
  GameResponse::Paint::onPaintRoom.Raise({.result = result,
                                          .picNameID = m_picNameID,
                                          .roomID = room.roomID,
                                          .groupID = room.groupID,
                                          .triggerdWorldPos = info.triggeredWorldPos,
                                          .triggeredScreenPos = info.triggeredScreenPos,
                                          .isPaintAllGroup = info.isPaintAllGroup,
                                          .runtimeData = shared_from_this()});
}

// Returns false the first time a group is noted and true from then on, until Clear empties the
// list.
bool PaintRuntimeData::NoteHighlight(int groupID)
{
  const bool isKnown = std::ranges::find(m_highlightedGroups, groupID) != m_highlightedGroups.end();
  if (!isKnown)
    m_highlightedGroups.push_back(groupID);
  return isKnown;
}

RuntimeRoom* PaintRuntimeData::GetRoom(int roomID) const
{
  return roomID >= 0 && roomID < int(m_rooms.size()) ? m_rooms[roomID].room.get() : nullptr;
}

RuntimeRoomGroup* PaintRuntimeData::GetRoomGroup(int groupID) const
{
  return groupID >= 1 && groupID < int(m_groups.size()) ? m_groups[groupID].get() : nullptr;
}

float PaintRuntimeData::CalculateTotalPaintProgress() const
{
  const float finished = m_finishedRooms.size(), total = finished + m_remainRooms.size();
  if (total == 0)
    return 0;
  // The value 1 is kept for a picture with no rooms left: 999 of 1000 gives 0.998, not 0.999.
  return m_remainRooms.empty() ? 1 : std::min(finished / total, mostBeforeTheEnd);
}

}  // namespace vessa
