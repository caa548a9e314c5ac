#pragma once

#include "activities/common/TokenTask.h"
#include "engine/Image.h"
#include "engine/Text.h"
#include "ui/LocalizationAgent.h"

namespace vessa {

// The row of one way to earn: ui/TokenTaskRow.
class TokenTaskRow : public Component {
public:
  void SetTask(TokenTask task);
  void Refresh();
  Event<> onDone;  // its button has done what it can

  void OnCreated() override;

private:
  void OnClick();

  Ref<Image> m_icon;
  Ref<LocalizationAgent> m_title;
  Ref<Text> m_count, m_left;
  Ref<SceneObject> m_claim, m_todo, m_wait, m_done;
  TokenTask m_task;

  REFLECT_FIELDS(TokenTaskRow, m_icon, m_title, m_count, m_left, m_claim, m_todo, m_wait, m_done)
};

}  // namespace vessa
