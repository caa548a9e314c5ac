#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "framework/Engine.h"
#include "loading/ImageData.h"
#include "paint/RoomSets.h"

namespace vessa {

struct PaintRoomArgs;

// Finds items that are hidden in the open picture: an item is found when the last of its rooms is painted. No
// picture has such items yet.
class PaintCollectionCtrl : public Component {
public:
  void OnCreated() override;
  void InitData(std::vector<ImageItemData> items = {});
  void OnRestoreRoom(int roomId) { m_rooms->Paint(roomId); }

private:
  void OnPaintRoom(const PaintRoomArgs& args);

  std::vector<ImageItemData> m_items;
  std::optional<RoomSets> m_rooms;  // rooms of each item, in the order of m_items

  REFLECT_FIELDS(PaintCollectionCtrl)
};

}  // namespace vessa
