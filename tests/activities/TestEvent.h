#pragma once

#include "activities/common/ActivityKinds.h"
#include "activities/common/ActivityWindow.h"
#include "activities/common/Panel_GetTokens.h"
#include "activities/common/RewardBubble.h"
#include "engine/files/Files.h"
#include "rewards/PlayerRewards.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Saved state of HenEvent, a small event for tests: finished pictures bring corn, and for 5 corn a hen gives
// a reward.
struct HenSaveData {
  int activity_id = 0;
  int corn = 0;

  void Reset(int id) { *this = {.activity_id = id, .corn = 1}; }
  bool IsAheadOf(const HenSaveData& other) const { return corn > other.corn; }
};
REFLECT(HenSaveData, activity_id, corn)

struct HenEvent : ActivityOf<HenSaveData> {
  bool MergeGameConfig(const std::string& table) override { return FromJson(table, present); }
  int GetBadge() const override { return save.corn; }
  void OnPictureFinished() override { AddCorn(2); }
  void AddCorn(int count)
  {
    save.corn += count;
    Store();
  }

  static constexpr int hunger = 5;
  ActivityNetConfig_Reward present;
};

class HenWindow : public ActivityWindow {
public:
  void OnBeforeShow(UIWindowContextData* showData) override
  {
    ActivityWindow::OnBeforeShow(showData);
    m_counter->Follow(*m_event, [this] { return m_event->save.corn; });
    ButtonGuide::Show(this, "HenGuide", {{ButtonGuide::Touch, "hen", "A present"}});
  }
  void OnClickButton(SceneObject& button) override
  {
    ActivityWindow::OnClickButton(button);
    PlayerRewards present = PromisedRewards(m_event->present).ForPlayer();
    if (button.name == "addProp_btn")
      Panel_GetTokens::ShowView(
          this, {.icon = "reward/egg",
                 .title = "Hen",
                 .tasks = {TokenTask::ForPainting([] { return TokenTask::State{.gain = 2}; })},
                 .counter = m_counter});
    else if (button.name == "hen" && m_event->save.corn < m_event->hunger)
      RewardBubble::Show(button, present);
    else if (button.name == "hen") {
      const Files::Together together;
      present.Pay(PropChangedReason::Activity_Egg);
      m_event->AddCorn(-m_event->hunger);
      present.Show(this, "Hen");
    }
  }

private:
  HenEvent* const m_event = ActivityKinds::Find<HenEvent>();
  Ref<TokenCounter> m_counter;

  REFLECT_FIELDS_FROM(HenWindow, ActivityWindow, m_counter)
};

// Registers the test event in place of the game's egg event.
inline void AddHenEvent()
{
  UIManager::RegisterWindow<HenWindow>();
  ActivityKinds::Add<HenEvent>({.type = CommonActivityType::egg,
                                .saveKey = "henSaveData",
                                .table = "HenTable",
                                .window = "HenWindow",
                                .entrance = "HenEntrance",
                                .card = "HenCard"});
}

}  // namespace vessa
