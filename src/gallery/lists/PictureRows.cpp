#include "gallery/lists/PictureRows.h"

#include <algorithm>
#include <unordered_set>

#include "engine/base/Log.h"
#include "framework/events/Opening.h"

namespace vessa {

using Sizes = ScrollViewItemSizeUtil;

std::shared_ptr<NormalPicClickExtraData> NormalPicListItemExtraData::GetPicClickExtraData(
    const std::string& picName) const
{
  using UnlockType = PictureUnlockData::UnlockType;
  auto click = std::make_shared<NormalPicClickExtraData>(windowAgent, picTypeInUI, galleryName, dataIndex);
  click->unlockData.unlockType =
      DataHelper::GetPicUnlokData(picName, picTypeInUI) ? UnlockType::notLock : UnlockType::onlyVideo;
  click->isRecommend = isRecommend;
  return click;
}

bool ScrollViewCustomItemData::IsJgsawGroupAllFinish() const
{
  return IsJigsaw() && !singleInfos.empty() && std::ranges::all_of(singleInfos, [](const auto& picture) {
           return DataHelper::IsPictureHasFinished(picture.picNameID);
         });
}

Sizes::RowKind ScrollViewCustomItemData::GetKind() const
{
  return {.isJigsaw = IsJigsaw(), .isJigsawAllFinish = IsJgsawGroupAllFinish(), .isWallPaper = IsWallPaper()};
}

bool ScrollViewCustomItemData::ContainsPic(const std::string& picName) const
{
  return !picName.empty() &&
         std::ranges::find(singleInfos, picName, &CustomSinglePicData::picNameID) != singleInfos.end();
}

ScrollViewCustomItemData* ScrollViewCustomItemData::In(const std::any& listData)
{
  const PictureRowPtr* const row = std::any_cast<PictureRowPtr>(&listData);
  return row ? row->get() : nullptr;
}

namespace {

PictureRowPtr MakeRow(std::vector<CustomSinglePicData> pictures, CustomItemType type,
                      const Ref<IPictureWindowAgent>& window, DataHelper::PicTypeInUI picTypeInUI,
                      ListAdaptType adapt)
{
  const auto row = std::make_shared<ScrollViewCustomItemData>();
  row->singleInfos = std::move(pictures);
  row->listAdapt = adapt;
  row->extraData.itemType = type;
  row->extraData.windowAgent = window;
  row->extraData.picTypeInUI = picTypeInUI;
  const int count = int(row->singleInfos.size());
  row->itemSize = Sizes::Get_Real_OneListItemSize(count, row->GetKind(), adapt);
  // On tablets, single pictures stand beside a jigsaw. If it has more than four pieces, it gets the height of
  // a column of single pictures.
  if (row->IsJigsaw() && adapt == ListAdaptType::pad && count > 4)
    row->itemSize.y = CustomUIData::Get_Real_NormalPicsItemSize((count + 1) / 2, false, adapt).y;
  return row;
}

std::vector<CustomSinglePicData> ListPieces(const IPictureGroup& group)
{
  std::vector<CustomSinglePicData> pieces;
  for (const PicDataPtr& piece : group.GetPicList())
    pieces.emplace_back(piece);
  return pieces;
}

}  // namespace

CustomUIData::Rows CustomUIData::PackupDatas(const Ref<IPictureWindowAgent>& pictureWindow,
                                             const std::vector<CustomSinglePicData>& singleInfoList,
                                             bool onlyNotFinish, DataHelper::PicTypeInUI picTypeInUI,
                                             ListAdaptType adaptType, bool isWallPaperClass)
{
  const CustomItemType singleType = isWallPaperClass ? CustomItemType::wallPaper : CustomItemType::normal;
  std::unordered_set<std::string> packedGroups;
  Rows rows;
  rows.reserve(singleInfoList.size());
  for (const CustomSinglePicData& picture : singleInfoList) {
    const std::string jigsawId = picture.GetJigsawId();
    if (jigsawId.empty()) {
      if (!onlyNotFinish || !DataHelper::IsPictureHasFinished(picture.picNameID))
        rows.push_back(MakeRow(std::vector(1, picture), singleType, pictureWindow, picTypeInUI, adaptType));
      continue;
    }
    const auto group =
        packedGroups.contains(jigsawId) ? nullptr : DataHelper::GetJigsawPictureByJigsawId(jigsawId);
    if (!group)
      continue;
    if (group->Count() == 0 || group->Count() % 2 != 0)
      Log::Error("PackupDatas jigsawErrorID:" + jigsawId);
    packedGroups.insert(jigsawId);
    if (!onlyNotFinish || !group->IsFinishAll())
      rows.push_back(
          MakeRow(ListPieces(*group), CustomItemType::jigsaw, pictureWindow, picTypeInUI, adaptType));
  }
  return rows;
}

PictureRowPtr CustomUIData::MakeSingleRow(PicDataPtr picture, const Ref<IPictureWindowAgent>& window,
                                          DataHelper::PicTypeInUI picTypeInUI)
{
  return MakeRow({CustomSinglePicData(std::move(picture))}, CustomItemType::normal, window, picTypeInUI,
                 Sizes::GetListAdaptType());
}

Vec2 CustomUIData::Get_Orgin_NormalPicsItemSize(int picCount, bool isWallPaper, ListAdaptType adaptType)
{
  const Sizes::RowKind kind{.isWallPaper = isWallPaper};
  const Vec2 item = Sizes::Get_Orign_ItemSize(kind, adaptType);
  const Padding padding = Sizes::GetItemRectOffset(kind);
  const float space = Sizes::GetItemInnerSpace(kind).y;
  return {item.x + padding.left + padding.right,
          space * float(picCount - 1) + item.y * float(picCount) + padding.top + padding.bottom};
}

Vec2 CustomUIData::Get_Real_NormalPicsItemSize(int picCount, bool isWallPaper, ListAdaptType adaptType)
{
  return Get_Orgin_NormalPicsItemSize(picCount, isWallPaper, adaptType) * Sizes::GetListItemScaleX(adaptType);
}

}  // namespace vessa
