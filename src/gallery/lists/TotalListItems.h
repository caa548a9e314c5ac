#pragma once

#include "engine/widgets/GridLayout.h"
#include "gallery/lists/PickedCover.h"
#include "gallery/lists/PictureItems.h"
#include "ui/lists/ScrollView.h"

namespace vessa {

// Base class of rows in picture lists. A row has the size of the design and is scaled to the screen.
class TotalListBaseItem : public ScrollViewItem {
public:
  void OnRefreshData(int index, const std::any& data) override;
  void OnRecycle() override { ClearData(); }
  virtual void SetTotalItem(const PictureRowPtr& infos);
  // Returns the object that shows the picture, or null if the row doesn't contain the picture.
  virtual SceneObject* FindSinglePictureItem(const std::string& picName) { return (void)picName, nullptr; }
  virtual NormalListPictureItem* GetSingleListPictureItem(const std::string& picName)
  {
    return (void)picName, nullptr;
  }
  bool IsMatch(const std::any& picName) const override;
  // Returns the object that shows the picture in the list. Null if the picture isn't in view.
  static SceneObject* FindPicture(const ScrollView& list, const std::string& picName);

protected:
  Ref<SceneObject> m_scaleRoot;
  Maybe<PickedCover> m_cover;  // marks a selected row, in windows where pictures can be selected

  REFLECT_FIELDS_FROM(TotalListBaseItem, ScrollViewItem, m_scaleRoot, m_cover)
};

// Row with one picture, square or tall.
class NormalTotalListItem : public TotalListBaseItem {
public:
  void OnInit() override;
  void SetTotalItem(const PictureRowPtr& infos) override;
  void OnRefresh() override;
  void OnRecycle() override;
  SceneObject* FindSinglePictureItem(const std::string& picName) override;
  NormalListPictureItem* GetSingleListPictureItem(const std::string& picName) override;

private:
  Ref<NormalListPictureItem> m_singleItem;

  REFLECT_FIELDS_FROM(NormalTotalListItem, TotalListBaseItem, m_singleItem)
};

// Row with one tall picture. Its template differs from that of NormalTotalListItem.
class WallPaperTotalListItem : public NormalTotalListItem {
  REFLECT_FIELDS_FROM(WallPaperTotalListItem, NormalTotalListItem)
};

// Row with a jigsaw, whose pictures stand in two columns. Once all are finished, they look like one picture
// with one button.
class JigsawTotalListItem : public TotalListBaseItem {
public:
  void OnInit() override;
  void SetTotalItem(const PictureRowPtr& infos) override;
  void OnRefresh() override;
  void OnRecycle() override;
  SceneObject* FindSinglePictureItem(const std::string& picName) override;
  NormalListPictureItem* GetSingleListPictureItem(const std::string& picName) override;

private:
  void AddSlots(int lines);
  void ShowState();
  void OnJigsawBtnClick();

  Ref<ScaleButton> m_jigsawBtn;
  Ref<GridLayout> m_picLayout;
  Ref<PicPaintStatusComp> m_totalStatus;
  // Thumbnails of the pieces. The template has two, and more are added when a jigsaw needs them.
  std::vector<Ref<NormalListPictureItem>> m_allSingleItems;
  PictureRowPtr m_curInfo;
  bool m_isAllFinish = false;

  REFLECT_FIELDS_FROM(JigsawTotalListItem, TotalListBaseItem, m_jigsawBtn, m_picLayout, m_totalStatus,
                      m_allSingleItems)
};

// Row without a picture, such as a hint. Its template defines what is shown.
class EmptyScrollItemComp : public ScrollViewItem {
  REFLECT_FIELDS_FROM(EmptyScrollItemComp, ScrollViewItem)
};

}  // namespace vessa
