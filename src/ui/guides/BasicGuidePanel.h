#pragma once

#include <any>
#include <functional>
#include <string>
#include <vector>

#include "engine/drawing/Sprite.h"
#include "ui/guides/GuideMask.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

enum class GuideType : std::int32_t {
  EnForce,    // only a touch on the target leads on
  AlwaysPass  // no hole; any touch leads on, and the back key too
};

// Shows the player something, stage by stage: a hole in a dark layer around the element that each stage
// names. Once all are done the guide is remembered and hides.
class BasicGuidePanel : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup2; }
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAndroidBackDown() override;

  int CurrentStep() const { return m_step; }
  Rect GetBounds() const { return guideMask->GetBounds(); }  // of the hole, from the middle of the screen

protected:
  virtual void SetStages() = 0;  // adds them, at each showing
  void AddStep(std::shared_ptr<Sprite> maskTexture, std::string targetName, GuideType guideType,
               std::function<void()> successAct, bool autoNextStep);
  void AddStep(GuideType guideType, std::function<void()> successAct, bool autoNextStep);
  void NextStep();

  // What guides add, each with the number of the stage.
  std::function<void(int)> guideBeginAct;
  std::function<void(int)> guideSuccessAct;
  std::function<void(int)> guideFailedAct;  // a touch beside the target
  std::function<void(bool onTarget, int step)> guidePointDown;

  Ref<GuideMask> guideMask;

private:
  struct GuideStage {
    bool needOperateMask = false;
    std::string targetName;
    GuideType guideType{};
    std::shared_ptr<Sprite> maskTexture;
    std::function<void()> successAct;
    bool autoNextStep = false;
  };
  const GuideStage* GetCurrentStage() const;
  void PlaceTarget(const GuideStage& stage);
  void OnClickGuideMask(bool isHit);
  void OnNextStep() { NextStep(); }

  std::vector<GuideStage> m_stageList;
  int m_step = -1;
  int m_recordPointDownIndex = -1;  // the stage in which the present touch began

  REFLECT_FIELDS_FROM(BasicGuidePanel, BaseWindow, guideMask)
};

}  // namespace vessa
