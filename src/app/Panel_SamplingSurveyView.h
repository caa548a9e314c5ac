#pragma once

#include <array>
#include <optional>
#include <utility>

#include "analytics/DialogEvents.h"
#include "app/SurveyTag.h"
#include "engine/widgets/TextField.h"
#include "sdk/NoFocusSave.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// A survey about the player's last picture. It has three parts: the choice of a face, answers with a text
// field, and thanks. Each player sees it at most once.
class Panel_SamplingSurveyView : public DialogWindow {
public:
  using Type = StatisticsHelper::Type_Act_Sampling_Survey;
  static BaseWindow* ShowView(Type type, const std::string& picName);

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { HideUnlessLocked(); }

private:
  enum class SampleSurveyExpType : std::int32_t { none, bad, neutral, good };
  using Face = std::pair<SceneObject*, SampleSurveyExpType>;

  std::array<Face, 3> GetFaces() const;
  void Choose(SampleSurveyExpType type);
  void ShowPart(int part);
  void SendStatistics();
  void HideUnlessLocked();

  Ref<SceneObject> m_content, m_closeBtn, m_part1Comp, m_part2Comp, m_part3Comp;
  Ref<SceneObject> m_badBtnComp, m_neutralBtnComp, m_goodBtnComp, m_tagItemRoot, m_OkBtn;
  Ref<LocalizationAgent> m_title;
  Ref<TextField> m_inputField;
  std::vector<SurveyTag*> m_allTagItems;
  Type m_statisticsType{};
  std::string m_picName;
  SampleSurveyExpType m_curType{};
  Sequence m_phaseTween;
  std::optional<NoFocusSave> m_noFocusSave;

  REFLECT_FIELDS_FROM(Panel_SamplingSurveyView, DialogWindow, m_content, m_closeBtn, m_part1Comp, m_part2Comp,
                      m_part3Comp, m_badBtnComp, m_neutralBtnComp, m_goodBtnComp, m_tagItemRoot, m_OkBtn,
                      m_title, m_inputField)
};

}  // namespace vessa
