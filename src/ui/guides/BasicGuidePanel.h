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
  EnForce,    // only touches on the target count as a success
  AlwaysPass  // no hole; any touch counts as a success, and the back key continues the guide
};

// Base class of guides that explain something in stages. A stage can darken the screen except for a hole
// around one element. After the last stage the guide is stored as finished and hides.
class BasicGuidePanel : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup2; }
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAndroidBackDown() override;

  int CurrentStep() const { return m_step; }
  // Returns the bounds of the hole, relative to the middle of the screen.
  Rect GetBounds() const { return guideMask->GetBounds(); }

protected:
  virtual void SetStages() = 0;  // adds the stages with AddStep(); called each time the guide opens
  void AddStep(std::shared_ptr<Sprite> maskTexture, std::string targetName, GuideType guideType,
               std::function<void()> successAct, bool autoNextStep);
  void AddStep(GuideType guideType, std::function<void()> successAct, bool autoNextStep);
  void NextStep();

  // Callbacks that derived guides can set; the int is the index of the stage. guideBeginAct is called when a
  // stage begins, guideSuccessAct after a successful touch.
  std::function<void(int)> guideBeginAct;
  std::function<void(int)> guideSuccessAct;
  std::function<void(int)> guideFailedAct;  // called for a touch beside the target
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
  int m_recordPointDownIndex = -1;  // index of the stage in which the present touch began

  REFLECT_FIELDS_FROM(BasicGuidePanel, BaseWindow, guideMask)
};

}  // namespace vessa
