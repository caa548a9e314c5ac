#include "collections/features/StoryWindow.h"

#include "app/PictureTouch.h"
#include "collections/features/Panel_StoryFullView.h"
#include "config/Texts.h"
#include "net/NetDataHelper.h"
#include "ui/texts/Localization.h"

namespace vessa {

using Sizes = ScrollViewItemSizeUtil;

static float GetScale()
{
  return Sizes::GetOneRawScale(Sizes::GetListAdaptType());
}

void Panel_FeatureThemeDetailView_Story::OnInit()
{
  FeatureWindow::OnInit();
  constexpr float distance = 60;
  GetList().SetSpace({0, distance});
  Padding padding = GetList().GetPadding();
  padding.top += distance / 2;
  GetList().SetPadding(padding);
}

// Also lists pages that become available on a later day.
CollectionWindow::Entries Panel_FeatureThemeDetailView_Story::MakeEntries()
{
  const float scale = GetScale();
  const auto makeRow = [&](const char* templateName, std::any data, float height) {
    return std::make_shared<ScrollViewItemData>(templateName, std::move(data), Vec2{990, height} * scale,
                                                true);
  };
  Entries entries;
  for (const Section& section : ListSections([](const PicDataPtr&) { return true; })) {
    if (!entries.empty())
      entries.push_back(makeRow("StoryLine", {}, 80));
    if (!section.title.empty())
      entries.push_back(makeRow("ChapterTitle", section.title, 53));
    for (const std::string& name : section.pictures) {
      entries.push_back(makeRow("FeatureStoryBookItem", MakeFeatureRow(name), 700));
      entries.back()->SetId(name);
    }
  }
  return entries;
}

void FeatureStoryBookItem::OnInit()
{
  NormalTotalListItem::OnInit();
  Subscribe(m_page->onClick, &FeatureStoryBookItem::OnClick);
}

void FeatureStoryBookItem::SetTotalItem(const PictureRowPtr& infos)
{
  NormalTotalListItem::SetTotalItem(infos);
  if (!infos)
    return;
  const float scale = GetScale();
  m_scaleRoot->SetScale({scale, scale, scale});
  SetSize(Vec2{990, 700} * scale);
  infos->extraData.itemScale = scale;
  m_picture = infos->singleInfos.front().picData;
  ShowState();
}

void FeatureStoryBookItem::OnRefresh()
{
  NormalTotalListItem::OnRefresh();
  ShowState();
}

void FeatureStoryBookItem::ShowState()
{
  const std::string picName = m_picture ? m_picture->GetPicNameID() : "";
  const FeaturePicInfo* const story = NetDataHelper::GetPicFeaturePicInfo(picName);
  if (!story)
    return;
  m_imgTxt_title->SetImageText(story->featurePicTile, true);
  m_imgTxt_brief->SetImageText(story->featureStoryDescBrief, true);
  const bool isFinished = DataHelper::IsPicHaveFinished(picName);
  m_obj_finished->SetActive(isFinished);
  m_obj_unfinish->SetActive(!isFinished);

  const auto* const page = dynamic_cast<const FeaturePicture*>(m_picture.get());
  const bool canOpen =
      NetDataHelper::IsFeatureStoryRewardPic(picName, NetDataHelper::GetNetFeatureConfig(story->featureId)) ||
      (page && page->CanShow());
  m_obj_normal->SetActive(canOpen);
  m_obj_hide->SetActive(!canOpen);
  m_page->SetInteractable(canOpen);
  const DateTime day = page ? page->vipUnlockDate : m_picture->GetUnlockDate();
  const std::string month = day.ToString("MMM"), number = day.ToString("dd");
  SetLocalizationText(m_txt_unlockTime, "Upcoming On {0} {1}",
                      {DataHelper::GetLocalizationText(month), number, std::to_string(day.Day())});
}

void FeatureStoryBookItem::OnClick()
{
  const std::string picName = m_storyPicItem->GetPicName();
  if (!DataHelper::IsPictureHasFinished(picName))
    return m_storyPicItem->CallBtnClick();
  if (AcceptsPictureTouch())
    Panel_StoryFullView::ShowView(picName, [self = Ref<FeatureStoryBookItem>(this), picName] {
      if (self && self->m_storyPicItem->GetPicName() == picName)
        self->m_storyPicItem->CallBtnClick();
    });
}

}  // namespace vessa
