#pragma once

#include "achievements/AchievementIconComp.h"
#include "ui/pictures/IRenderImageObject.h"

namespace vessa {

// A badge as a card for sharing. SetData() expects an AchievementUIData.
class RenderAchievementComp : public Component, public IRenderImageObject {
public:
  void SetData(const std::any& data, bool useHighResolution) override;
  Vec2 GetSize() const override { return GetObject().GetRect().Size(); }
  bool IsPictureLoadFinish() const override { return m_iconComp->IsLoadFinish(); }

private:
  Ref<AchievementIconComp> m_iconComp;
  Ref<Text> m_titelTxt, m_tipTxt, m_timeTxt;

  REFLECT_FIELDS(RenderAchievementComp, m_iconComp, m_titelTxt, m_tipTxt, m_timeTxt)
};

}  // namespace vessa
