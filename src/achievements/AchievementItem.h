#pragma once

#include "achievements/AchievementIconComp.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// One achievement in the list. Shows the first tier whose reward can be collected, otherwise the next to
// reach, otherwise the last.
class AchievementItem : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int, const std::any&) override { OnRefresh(); }
  void OnRefresh() override;
  void OnRecycle() override { m_iconComp->Clear(); }

private:
  void OnClick();

  Ref<SceneObject> m_content, m_redTip, m_progressComp;
  Ref<ScaleButton> m_totalBtn;
  Ref<AchievementIconComp> m_iconComp;
  Ref<Text> m_titleTxt, m_desTxt, m_redTip_count, m_proegressTxt;
  Ref<SimpleProgressBar> m_bar;

  REFLECT_FIELDS_FROM(AchievementItem, ScrollViewItem, m_content, m_redTip, m_progressComp, m_totalBtn,
                      m_iconComp, m_titleTxt, m_desTxt, m_redTip_count, m_proegressTxt, m_bar)
};

// The first row of the list of achievements, which shows how many tiers the player has reached.
class AchievementTitleComp : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int, const std::any&) override { OnRefresh(); }
  void OnRefresh() override;

private:
  Ref<SceneObject> m_content;
  Ref<Text> m_titleTxt, m_contentTxt, m_progressTxt;
  Ref<SimpleProgressBar> m_bar;

  REFLECT_FIELDS_FROM(AchievementTitleComp, ScrollViewItem, m_content, m_titleTxt, m_contentTxt,
                      m_progressTxt, m_bar)
};

}  // namespace vessa
