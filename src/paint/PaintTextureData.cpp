#include "paint/PaintTextureData.h"

#include "engine/base/PerRun.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

static PerRun<PaintSetting> setting;

PaintSetting& PaintSetting::Get()
{
  return *setting;
}

void PaintSetting::ApplyBgGrayFactorConfig(const std::string& text)
{
  bgGrayFactor = ParseHelper::TryParseFloat(text, 0);
}

static void AddWithSubRooms(std::vector<Room*>& roomsById, const Room& room, Room* shown)
{
  if (room.roomID >= int(roomsById.size()))
    roomsById.resize(room.roomID + 1);
  roomsById[room.roomID] = shown;
  for (const RoomPtr& subRoom : room.subRooms)
    AddWithSubRooms(roomsById, *subRoom, shown);
}

void PaintTextureData::ProcessData()
{
  m_roomsById.clear();
  for (const RoomPtr& room : rooms)
    AddWithSubRooms(m_roomsById, *room, room.get());
}

Room* PaintTextureData::GetRoom(int roomID) const
{
  Room* const room = roomID >= 0 && roomID < int(m_roomsById.size()) ? m_roomsById[roomID] : nullptr;
  return room && room->roomID == roomID ? room : nullptr;
}

Room* PaintTextureData::FindRoomAt(int gx, int gy) const
{
  const int roomID = gridData->GetRoomID(gx, gy);
  return roomID < int(m_roomsById.size()) ? m_roomsById[roomID] : nullptr;
}

RoomGroup* PaintTextureData::GetRoomGroup(int groupID) const
{
  return groupID >= 1 && groupID <= int(roomGroups.size()) ? roomGroups[groupID - 1].get() : nullptr;
}

}  // namespace vessa
