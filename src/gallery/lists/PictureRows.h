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

// What the rows of picture lists show.
namespace vessa {

enum class CustomItemType : std::int32_t {
  normal,     // one picture
  jigsaw,     // a group of pictures that belong together
  wallPaper,  // one tall picture
  facebook    // a card without a picture
};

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

// What all thumbnails of a row have in common.
struct NormalPicListItemExtraData {
  CustomItemType itemType = CustomItemType::normal;
  Ref<IPictureWindowAgent> windowAgent;
  DataHelper::PicTypeInUI picTypeInUI{};
  float itemScale = 1;
  std::string galleryName;  // the class of pictures
  int dataIndex = -1;       // of the row in its list
  bool isRecommend = false;
  // Hears of each touch and may add to what it asks for. Without a name nothing opens.
  std::function<void(PictureItemClickArgs&)> btnHandler;

  std::shared_ptr<NormalPicClickExtraData> GetPicClickExtraData(const std::string& picName) const;
};
using ExtraDataPtr = std::shared_ptr<NormalPicListItemExtraData>;

struct ScrollViewCustomItemData;
using PictureRowPtr = std::shared_ptr<ScrollViewCustomItemData>;

// One row. Lists carry it as a PictureRowPtr.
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

  static ScrollViewCustomItemData* In(const std::any& listData);  // null: that is something else
  // The shared part of a row that lives as long as anybody uses it.
  static ExtraDataPtr ShareExtraData(const PictureRowPtr& row) { return {row, &row->extraData}; }
};

// Rows without a picture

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

// Packs pictures into rows.
namespace CustomUIData {

using Rows = std::vector<PictureRowPtr>;

// In their order; a jigsaw stands once, where its first piece was met, with all its pieces. Without
// pictures there are no rows; with onlyNotFinish there can be none of many.
Rows PackupDatas(const Ref<IPictureWindowAgent>& pictureWindow,
                 const std::vector<CustomSinglePicData>& singleInfoList, bool onlyNotFinish,
                 DataHelper::PicTypeInUI picTypeInUI, ListAdaptType adaptType, bool isWallPaperClass = false);

// One picture, never packed with others.
PictureRowPtr MakeSingleRow(PicDataPtr picture, const Ref<IPictureWindowAgent>& window,
                            DataHelper::PicTypeInUI picTypeInUI);

// A column of single pictures.
Vec2 Get_Orgin_NormalPicsItemSize(int picCount, bool isWallPaper, ListAdaptType adaptType);
Vec2 Get_Real_NormalPicsItemSize(int picCount, bool isWallPaper, ListAdaptType adaptType);

}  // namespace CustomUIData

}  // namespace vessa
