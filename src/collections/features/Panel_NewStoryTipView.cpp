#include "collections/features/Panel_NewStoryTipView.h"

#include "analytics/PictureEvents.h"
#include "framework/ScreenOpeners.h"
#include "net/NetDataHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

Panel_NewStoryTipView* Panel_NewStoryTipView::ShowView(const std::string& featureId)
{
  if (NetDataHelper::GetFeatureType(featureId) != FeatureThemeType::Books)
    return nullptr;
  return UIManager::Instance()->ShowWindow<Panel_NewStoryTipView>(
      std::make_shared<UIWindowContextData>("", featureId));
}

void Panel_NewStoryTipView::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const featureId = OpenedWith<std::string>(showData);
  m_featureId = featureId ? *featureId : "";
  const NetFeatureConfig* const story = NetDataHelper::GetNetFeatureConfig(m_featureId);
  m_featureName->SetImageText(story ? story->title : "", true);
  m_cover->LoadPicture(story ? story->listPic : "");
}

void Panel_NewStoryTipView::OnClickButton(SceneObject& button)
{
  if (&button == m_btn_ok.Get())
    ScreenOpeners::ShowFeatureStory({.id = m_featureId,
                                     .source = StatisticsHelper::Sences_FeatureFunner::popup_tip,
                                     .playAnimation = true,
                                     .autoGetReward = true});
  Hide();
}

void Panel_NewStoryTipView::OnAndroidBackDown()
{
  if (!IsLock())
    Hide();
}

void Panel_NewStoryTipView::OnAfterHide(UIWindowContextData*)
{
  m_cover->ReleaseTexture(false);
}

}  // namespace vessa
