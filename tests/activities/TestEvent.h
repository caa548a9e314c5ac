#pragma once

#include "activities/common/ActivityKinds.h"
#include "activities/common/ActivityRewards.h"
#include "activities/common/ActivityWindow.h"
#include "activities/common/Panel_GetTokens.h"
#include "activities/common/TokenCounter.h"
#include "ui/UIManager.h"

namespace vessa {

// A whole event: finished pictures bring corn, and a hen that has got enough of it gives a present.
struct HenSaveData {
  int activity_id = 0;
  int corn = 0;

  void Reset(int id) { *this = {.activity_id = id, .corn = 1}; }
  bool IsAheadOf(const HenSaveData& other) const { return corn > other.corn; }
};
REFLECT(HenSaveData, activity_id, corn)

struct HenTable {
  int hunger = 0;
  ActivityNetConfig_Reward present;
};
REFLECT(HenTable, hunger, present)

struct HenEvent : ActivityOf<HenSaveData> {
  bool MergeGameConfig(const std::string& text) override { return FromJson(text, table) && table.hunger > 0; }
  int GetBadge() const override { return save.corn; }
  void OnPictureFinished() override { AddCorn(2); }
  void AddCorn(int count)
  {
    save.corn += count;
    Store();
  }

  HenTable table;
};

class HenWindow : public ActivityWindow {
public:
  void OnInit() override
  {
    ActivityWindow::OnInit();
    Subscribe(m_counter->onAdd, &HenWindow::OfferCorn);
    m_counter->SetCount(ActivityKinds::Find<HenEvent>()->save.corn);
  }
  void OfferCorn()
  {
    const auto paint = TokenTask::ForPainting([] { return TokenTask::State{.gain = 2}; });
    const TokenTask take{.icon = "event/task-day",
                         .title = "A present",
                         .button = "Claim",
                         .getState =
                             [] {
                               return TokenTask::State{TokenTask::Look::Claim, 3};
                             },
                         .act =
                             [](const Tracked*, const TokenTask::Done& done) {
                               ActivityKinds::Find<HenEvent>()->AddCorn(3);
                               done();
                             }};
    Panel_GetTokens::ShowView(this, {.icon = "reward/egg",
                                     .title = "Hen",
                                     .tasks = {take, paint},
                                     .getCount = [] { return ActivityKinds::Find<HenEvent>()->save.corn; },
                                     .onClose = [this](int gained) { m_counter->FlyIn(gained); }});
  }

private:
  Ref<TokenCounter> m_counter;

  REFLECT_FIELDS_FROM(HenWindow, ActivityWindow, m_counter)
};

// It takes the place of the eggs.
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
