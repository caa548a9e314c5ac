#include "paint/PaintCollectionCtrl.h"

#include "data/DataHelper.h"
#include "data/PicData.h"
#include "framework/events/Paint.h"
#include "paint/PaintController.h"

namespace vessa {

void PaintCollectionCtrl::OnCreated()
{
  InitData();
  Subscribe(GameResponse::Paint::onPaintRoom, &PaintCollectionCtrl::OnPaintRoom);
}

void PaintCollectionCtrl::InitData(std::vector<ImageItemData> items)
{
  std::vector<std::vector<int>> rooms;
  for (const ImageItemData& item : items)
    rooms.push_back(item.roomdIds);
  m_items = std::move(items);
  m_rooms.emplace(std::move(rooms));
}

void PaintCollectionCtrl::OnPaintRoom(const PaintRoomArgs& args)
{
  if (args.result != PaintResultType::Success)
    return;
  const PaintController& painting = *PaintController::Instance();
  for (const int found : m_rooms->Paint(args.roomID)) {
    const PicDataPtr picture = DataHelper::GetGenericPicData(args.picNameID);
    const ImageItemData& item = m_items[found];
    GameResponse::Paint::onPaintCollectionNewItem.Raise(
        {.picNameID = args.picNameID,
         .picType = picture ? picture->GetPicDataType() : PicDataType{},
         .collectedItemName = item.itemName,
         .itemWorldPos = painting.GridPosToWorldPos(item.cx, item.cy),
         .itemScreenPos = painting.GridPosToScreenPos(item.cx, item.cy)});
  }
}

}  // namespace vessa
