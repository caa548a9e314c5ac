#pragma once

#include "framework/events/Painting.h"
#include "ui/guides/BasicGuidePanel.h"

namespace vessa {

// Base class for guides that point at a painting tool.
class ToolGuide : public BasicGuidePanel {
public:
  void OnInit() override;

protected:
  Ref<SceneObject> m_rect_tip;

private:
  Ref<SceneObject> m_rect_hand, m_circleBorder;

  REFLECT_FIELDS_FROM(ToolGuide, BasicGuidePanel, m_rect_hand, m_rect_tip, m_circleBorder)
};

// Shows where the hint button is. Closes after 3 seconds, or when the player touches the screen after the
// first second.
class Panel_Guide_Hint : public ToolGuide {
public:
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnUpdate() override;

protected:
  void SetStages() override { AddStep(nullptr, "Guide_Hint", GuideType::EnForce, nullptr, true); }

private:
  void OnPaintViewHide() { Hide(); }

  bool m_playerClick = false;
  double m_preShowTime = 0;

  REFLECT_FIELDS_FROM(Panel_Guide_Hint, ToolGuide)
};

// Explains the bucket tool and offers one free use.
class Panel_Guide_Bucket : public ToolGuide {
public:
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;

protected:
  void SetStages() override;

  REFLECT_FIELDS_FROM(Panel_Guide_Bucket, ToolGuide)
};

}  // namespace vessa
