#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "framework/Engine.h"
#include "paint/ImageData.h"
#include "paint/RoomSets.h"

namespace vessa {

struct PaintRoomArgs;

// Things that hide in the open picture, each in some rooms: who paints the last of these has found it. No
// picture has any yet.
class PaintCollectionCtrl : public Component {
public:
  void OnCreated() override;
  void InitData(std::vector<ImageItemData> items = {});
  void OnRestoreRoom(int roomId) { m_rooms->Paint(roomId); }

private:
  void OnPaintRoom(const PaintRoomArgs& args);

  std::vector<ImageItemData> m_items;
  std::optional<RoomSets> m_rooms;  // of each

  REFLECT_FIELDS(PaintCollectionCtrl)
};

}  // namespace vessa
