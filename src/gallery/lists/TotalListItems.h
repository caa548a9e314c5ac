#pragma once

#include "engine/widgets/GridLayout.h"
#include "gallery/lists/PickedCover.h"
#include "gallery/lists/PictureItems.h"
#include "ui/lists/ScrollView.h"

namespace vessa {

// A row of a picture list, drawn at the size of the design and scaled to the screen.
class TotalListBaseItem : public ScrollViewItem {
public:
  void OnRefreshData(int index, const std::any& data) override;
  void OnRecycle() override { ClearData(); }
  virtual void SetTotalItem(const PictureRowPtr& infos);
  // Null: the row doesn't show this picture.
  virtual SceneObject* FindSinglePictureItem(const std::string& picName) { return (void)picName, nullptr; }
  virtual NormalListPictureItem* GetSingleListPictureItem(const std::string& picName)
  {
    return (void)picName, nullptr;
  }
  bool IsMatch(const std::any& picName) const override;
  // What shows this picture in a list now; null: it isn't in view.
  static SceneObject* FindPicture(const ScrollView& list, const std::string& picName);

protected:
  Ref<SceneObject> m_scaleRoot;
  Maybe<PickedCover> m_cover;  // where the pictures are picked

  REFLECT_FIELDS_FROM(TotalListBaseItem, ScrollViewItem, m_scaleRoot, m_cover)
};

// One picture, square or tall.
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

class WallPaperTotalListItem : public NormalTotalListItem {
  REFLECT_FIELDS_FROM(WallPaperTotalListItem, NormalTotalListItem)
};

// A group of pictures in two columns. Once all are finished they are one picture, and one button.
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
  std::vector<Ref<NormalListPictureItem>> m_allSingleItems;  // two in the template
  PictureRowPtr m_curInfo;
  bool m_isAllFinish = false;

  REFLECT_FIELDS_FROM(JigsawTotalListItem, TotalListBaseItem, m_jigsawBtn, m_picLayout, m_totalStatus,
                      m_allSingleItems)
};

// The row of all that is no picture: what it looks like stands in its template.
class EmptyScrollItemComp : public ScrollViewItem {
  REFLECT_FIELDS_FROM(EmptyScrollItemComp, ScrollViewItem)
};

}  // namespace vessa
