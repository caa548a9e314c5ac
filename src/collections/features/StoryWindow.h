#pragma once

#include "collections/features/FeatureWindow.h"
#include "framework/events/Opening.h"
#include "gallery/lists/TotalListItems.h"
#include "ui/texts/ImageText.h"

namespace vessa {

// The window of a story. It looks like a book: chapters from top to bottom, with a picture on each page.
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

// The thumbnail on a page. The page can pass touches on to it.
class StoryPictureItem : public NormalListPictureItem {
public:
  void CallBtnClick() { OnBtnClick(); }

  REFLECT_FIELDS_FROM(StoryPictureItem, NormalListPictureItem)
};

// A picture of a story, its title and a short text, as two pages of an open book. A page that isn't available
// yet is dark and shows its date. A touch on a finished page shows it large; a touch on its thumbnail leads
// to the painting.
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
