#pragma once

#include "activities/cards/FlipCardRecords.h"
#include "activities/common/TokenTaskRow.h"

namespace vessa {

// Fills the TokenTaskRow on the same object with one of the four tasks of the flip card event.
class FlipTaskBtn : public Component {
public:
  void SetActivity(int activityId);

  void OnCreated() override;
  void OnEnabled() override { Refresh(); }

private:
  TokenTask::State GetState() const;
  void Act(const TokenTask::Done& done);
  void WatchVideo(const TokenTask::Done& done);
  void Report();
  void Refresh();

  FlipCardTaskTypeEnum m_type{};
  Ref<Button> m_wait, m_done;
  int m_activityId = -1;

  REFLECT_FIELDS(FlipTaskBtn, m_type, m_wait, m_done)
};

}  // namespace vessa
