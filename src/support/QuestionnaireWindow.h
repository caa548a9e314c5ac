#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Text.h"
#include "ui/effects/UIGray.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// An answer that can be chosen. Reacts when the finger touches it, not when the finger is lifted.
class QuestionnaireToggle : public Component, public TakesPointerDown {
public:
  void Set(const std::string& text, bool isMulti);
  void SetSelect(bool selected);
  bool IsSelected() const { return m_selectedObj->IsActive(); }
  void OnPointerDown(PointerEvent&) override { onPressed.Raise(GetObject().GetSiblingIndex()); }

  Event<int> onPressed;  // the value is the answer's index

private:
  Ref<SceneObject> m_selectedObj, m_unSelectedObj;
  Ref<Text> m_label;

  REFLECT_FIELDS(QuestionnaireToggle, m_selectedObj, m_unSelectedObj, m_label)
};

// A page of the questionnaire: the opening page, a question with answers to choose from, or the slider.
class QuestionnairePage : public Component {
public:
  enum class Kind : std::int32_t { Opening, Single, Multi, Slider };
  struct Question {
    Kind kind{};
    const char* picture = "";
    const char* title = "";
    std::vector<const char*> answers = {};
  };

  void SetQuestion(const Question& question);
  void Reset();
  // Returns the indexes of the chosen answers, in the order in which they were chosen, or the slider's value.
  std::vector<int> GetAnswers() const;

  Event<> onConfirm;

  void OnCreated() override;

private:
  void OnTogglePressed(int index);
  void OnSliderPressed();
  void OnSliderChanged(float value);
  void OnConfirm() { onConfirm.Raise(); }
  void SetAnswered(bool isAnswered);

  Ref<Button> m_normalButton;
  Maybe<SceneObject> m_unEnableButton;
  Maybe<SceneObject> m_picture, m_title, m_tip, m_answersRoot, m_sliderToggles;
  Maybe<Slider> m_slider;

  Kind m_kind{};
  std::vector<QuestionnaireToggle*> m_toggles;
  std::vector<int> m_answers;

  REFLECT_FIELDS(QuestionnairePage, m_normalButton, m_unEnableButton, m_picture, m_title, m_tip,
                 m_answersRoot, m_sliderToggles, m_slider)
};

// Asks the player on ten pages about themselves and their habits. The answers are stored only if all
// questions are answered.
class QuestionnaireWindow : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Hide(); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void ShowPage(int index);
  void OnConfirm();
  void Finish();

  Ref<SceneObject> m_contentPanel, m_pages, m_closeBtn, m_progressRect;
  std::vector<QuestionnairePage*> m_pageList;
  int m_currentPageIndex = 0;

  REFLECT_FIELDS_FROM(QuestionnaireWindow, BaseWindow, m_contentPanel, m_pages, m_closeBtn, m_progressRect)
};

}  // namespace vessa
