#pragma once

#include "collections/features/FeatureWindow.h"
#include "framework/events/Opening.h"
#include "gallery/lists/TotalListItems.h"
#include "ui/texts/ImageText.h"

namespace vessa {

// A story: a book whose chapters are read from top to bottom, a picture on each page.
class Panel_FeatureThemeDetailView_Story : public FeatureWindow {
public:
  static IPictureWindowAgent* ShowView(const CollectionRequest& request)
  {
    return Open(std::string(className), request);
  }
  PicViewType GetPicViewType() const override { return PicViewType::StoryDetail; }

  void OnInit() override;

protected:
  Entries MakeEntries() override;

  REFLECT_FIELDS_FROM(Panel_FeatureThemeDetailView_Story, FeatureWindow)
};

// The thumbnail on a page. It takes the touches that the page has no use for.
class StoryPictureItem : public NormalListPictureItem {
public:
  void CallBtnClick() { OnBtnClick(); }

  REFLECT_FIELDS_FROM(StoryPictureItem, NormalListPictureItem)
};

// A picture of a story and the beginning of its text: two pages of an open book. What can't be read yet is
// dark and tells its day. A page that is painted opens by itself; its thumbnail always leads to the painting.
class FeatureStoryBookItem : public NormalTotalListItem {
public:
  void OnInit() override;
  void SetTotalItem(const PictureRowPtr& infos) override;
  void OnRefresh() override;

private:
  void ShowState();
  void OnClick();

  Ref<ScaleButton> m_page;
  Ref<StoryPictureItem> m_storyPicItem;
  Ref<SceneObject> m_obj_normal, m_obj_hide, m_obj_unfinish, m_obj_finished;
  Ref<ImageText> m_imgTxt_title, m_imgTxt_brief;
  Ref<Text> m_txt_unlockTime;
  PicDataPtr m_picture;

  REFLECT_FIELDS_FROM(FeatureStoryBookItem, NormalTotalListItem, m_page, m_storyPicItem, m_obj_normal,
                      m_obj_hide, m_obj_unfinish, m_obj_finished, m_imgTxt_title, m_imgTxt_brief,
                      m_txt_unlockTime)
};

}  // namespace vessa
