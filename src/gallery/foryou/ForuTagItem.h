#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/widgets/Image.h"
#include "sdk/CallbackSlot.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// One topic that the player may like. Its line drawing gets its colours when the topic is selected.
class ForuTagItem : public Component {
public:
  void SetTag(const std::string& tagKey);  // an empty tag hides the item
  const std::string& GetTag() const { return m_tagKey; }
  void SetSelected(bool isSelected);

  CallbackSlot<std::string> clickHandle;

  void OnCreated() override;

private:
  void Show(bool isSelected);
  void OnClick() { clickHandle.Call(m_tagKey); }

  Ref<ScaleButton> m_btn;
  Ref<SceneObject> m_normalObj, m_selectObj;
  Ref<Image> m_drawing, m_painting;
  Ref<LocalizationAgent> m_tagTxt;
  Ref<ClipPlayer> m_paint;
  std::string m_tagKey;

  REFLECT_FIELDS(ForuTagItem, m_btn, m_normalObj, m_selectObj, m_drawing, m_painting, m_tagTxt, m_paint)
};

}  // namespace vessa
