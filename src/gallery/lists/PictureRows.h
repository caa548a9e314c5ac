#pragma once

#include <any>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "data/DataHelper.h"
#include "data/PicData.h"
#include "framework/events/Opening.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"

namespace vessa {

enum class CustomItemType : std::int32_t {
  normal,     // one picture
  jigsaw,     // a group of pictures that belong together
  wallPaper,  // one tall picture
  facebook    // a card without a picture
};

// One picture of a row. picData is null if the picture is in no catalogue.
struct CustomSinglePicData {
  CustomSinglePicData() = default;
  explicit CustomSinglePicData(PicDataPtr data)
      : picNameID(data ? data->GetPicNameID() : ""), picData(std::move(data))
  {
  }
  CustomSinglePicData(std::string picName, DataHelper::PicTypeInUI type)
      : picNameID(std::move(picName)), picData(DataHelper::GetPicDataWithType(picNameID, type))
  {
  }
  std::string GetJigsawId() const { return picData ? picData->GetJigsawId() : ""; }
  bool IsJigsawPicture() const { return picData && picData->IsJigsawPic(); }

  std::string picNameID;
  PicDataPtr picData;
};

// Data that all thumbnails of a row share.
struct NormalPicListItemExtraData {
  CustomItemType itemType = CustomItemType::normal;
  Ref<IPictureWindowAgent> windowAgent;
  DataHelper::PicTypeInUI picTypeInUI{};
  float itemScale = 1;
  std::string galleryName;  // name of the picture class
  int dataIndex = -1;       // index of the row in its list
  bool isRecommend = false;
  // Called for each click on a picture; may change the arguments of the click. If it clears the picture's
  // name, nothing opens.
  std::function<void(PictureItemClickArgs&)> btnHandler;

  std::shared_ptr<NormalPicClickExtraData> GetPicClickExtraData(const std::string& picName) const;
};
using ExtraDataPtr = std::shared_ptr<NormalPicListItemExtraData>;

struct ScrollViewCustomItemData;
using PictureRowPtr = std::shared_ptr<ScrollViewCustomItemData>;

// One row of a picture list. Lists store it as a PictureRowPtr.
struct ScrollViewCustomItemData {
  std::vector<CustomSinglePicData> singleInfos;
  ListAdaptType listAdapt{};
  Vec2 itemSize;
  NormalPicListItemExtraData extraData;

  bool IsJigsaw() const { return extraData.itemType == CustomItemType::jigsaw; }
  bool IsWallPaper() const { return extraData.itemType == CustomItemType::wallPaper; }
  bool IsEmptyFacebook() const { return extraData.itemType == CustomItemType::facebook; }
  bool IsJgsawGroupAllFinish() const;
  ScrollViewItemSizeUtil::RowKind GetKind() const;
  bool ContainsPic(const std::string& picName) const;

  // Returns null if the list data isn't a row of pictures.
  static ScrollViewCustomItemData* In(const std::any& listData);
  // Returns a pointer to the row's extraData that also keeps the row alive.
  static ExtraDataPtr ShareExtraData(const PictureRowPtr& row) { return {row, &row->extraData}; }
};

// Data of a row without a picture, such as a hint.
struct EmptyScrollItemBaseData {
  explicit EmptyScrollItemBaseData(Vec2 size) : size(size) {}
  virtual ~EmptyScrollItemBaseData() = default;
  Vec2 GetItemSize() const { return size; }

  Vec2 size;
};

enum class Gallery_EmptyScrollItemData_Type : std::int32_t {
  loadingTip,
  insertLoading,
  space,
  endTip,
  textTipPanel,
  foruFirst
};
struct Gallery_EmptyScrollItemData : EmptyScrollItemBaseData {
  static constexpr float orgin_Insert_Tip_Height = 100;
  static constexpr float origin_EndTip_Height = 80;
  static constexpr float origin_ForuFirstTip_Height = 50;

  Gallery_EmptyScrollItemData(Gallery_EmptyScrollItemData_Type type, Vec2 size)
      : EmptyScrollItemBaseData(size), type(type)
  {
  }
  Gallery_EmptyScrollItemData_Type type;
};

// Functions that turn pictures into rows
namespace CustomUIData {

using Rows = std::vector<PictureRowPtr>;

// Returns rows for the pictures, in the same order. A jigsaw appears once, at the place of its first piece,
// with all its pieces. With onlyNotFinish, finished pictures are left out, so the result can be empty.
Rows PackupDatas(const Ref<IPictureWindowAgent>& pictureWindow,
                 const std::vector<CustomSinglePicData>& singleInfoList, bool onlyNotFinish,
                 DataHelper::PicTypeInUI picTypeInUI, ListAdaptType adaptType, bool isWallPaperClass = false);

// Creates a row with a single picture, even if that is a piece of a jigsaw.
PictureRowPtr MakeSingleRow(PicDataPtr picture, const Ref<IPictureWindowAgent>& window,
                            DataHelper::PicTypeInUI picTypeInUI);

// Return the size of a column of single pictures: "Orgin" in the design, "Real" on the present canvas.
Vec2 Get_Orgin_NormalPicsItemSize(int picCount, bool isWallPaper, ListAdaptType adaptType);
Vec2 Get_Real_NormalPicsItemSize(int picCount, bool isWallPaper, ListAdaptType adaptType);

}  // namespace CustomUIData

}  // namespace vessa
