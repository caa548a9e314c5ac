#pragma once

#include "activities/common/TokenTask.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Row that shows one TokenTask, for example in Panel_GetTokens. Template: ui/TokenTaskRow.
class TokenTaskRow : public Component {
public:
  // "token" is the sprite of the earned token, "end" the end of the event.
  void SetTask(TokenTask task, const std::string& token, DateTime end);
  void Refresh();
  Event<> onDone;  // raised when the task's action has ended, whether tokens were earned or not

  void OnCreated() override;

private:
  void OnClick();
  void OnClickDone();

  Ref<Image> m_icon, m_token;
  Ref<LocalizationAgent> m_title;
  Ref<Text> m_count, m_left;
  Ref<Button> m_claim, m_todo, m_wait, m_done;
  TokenTask m_task;
  DateTime m_end;
  bool m_isActing = false;

  REFLECT_FIELDS(TokenTaskRow, m_icon, m_token, m_title, m_count, m_left, m_claim, m_todo, m_wait, m_done)
};

}  // namespace vessa
