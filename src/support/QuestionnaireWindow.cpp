#include "support/QuestionnaireWindow.h"

#include <algorithm>

#include "data/GlobalData.h"
#include "engine/base/Json.h"
#include "engine/widgets/Image.h"
#include "framework/events/Settings.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

using Kind = QuestionnairePage::Kind;

// Don't change the order of pages and answers: stored answers refer to it.
static const std::vector<QuestionnairePage::Question> questions = {
    {Kind::Opening},
    {Kind::Single, "who", "Who is painting here?", {"Female", "Male", "Prefer Not to Say"}},
    {Kind::Single, "age", "How old are you?", {"Under 16", "16-25", "26-49", "50-65", "Over 65"}},
    {Kind::Single,
     "days",
     "How often do you paint?",
     {"Several times a day", "Once a day", "2-5 times a week", "Once a week or less"}},
    {Kind::Single,
     "time",
     "When do you like to paint?",
     {"Morning", "During lunch hour", "Afternoon", "Evening", "Late at night"}},
    {Kind::Single,
     "long",
     "How long do you paint at a time?",
     {"Less than 30mins", "30mins - 60mins", "More than 60mins"}},
    {Kind::Multi,
     "else",
     "What else do you enjoy?",
     {"Watch TV", "Go to the gym", "Cook", "Play mobile games", "Listen to music", "Sleep", "Other"}},
    {Kind::Single,
     "apps",
     "How many painting games do you have?",
     {"Only Pellora Vessa (THANK YOU!)", "2 or 3", "4 or more"}},
    {Kind::Multi,
     "games",
     "Which games do you love?",
     {"Word game", "Cooking game", "COLORING game of course!", "Time-management game", "Casino game",
      "Match game", "Other"}},
    {Kind::Slider},
};

void QuestionnaireToggle::Set(const std::string& text, bool isMulti)
{
  m_label->GetObject().Get<LocalizationAgent>()->SetText(text);
  // Square marks mean that several answers can be chosen, round marks that only one can.
  for (const auto& look : {m_selectedObj, m_unSelectedObj}) {
    for (const char* const part : {"round", "square"})
      look->Find(part)->SetActive(isMulti == (part == std::string_view("square")));
  }
  SetSelect(false);
}

void QuestionnaireToggle::SetSelect(bool selected)
{
  m_selectedObj->SetActive(selected);
  m_unSelectedObj->SetActive(!selected);
}

void QuestionnairePage::OnCreated()
{
  Subscribe(m_normalButton->onClick, &QuestionnairePage::OnConfirm);
  if (!m_slider)
    return;
  m_kind = Kind::Slider;
  Subscribe(m_slider->onPressed, &QuestionnairePage::OnSliderPressed);
  Subscribe(m_slider->onChanged, &QuestionnairePage::OnSliderChanged);
}

void QuestionnairePage::SetQuestion(const Question& question)
{
  m_kind = question.kind;
  m_picture->Get<Image>()->SetSprite(std::string("question/") + question.picture);
  m_title->Get<LocalizationAgent>()->SetText(question.title);
  m_tip->SetActive(m_kind == Kind::Multi);
  for (const char* const answer : question.answers) {
    if (m_toggles.size() == m_answersRoot->GetChildren().size())
      m_answersRoot->GetChildren()[0]->CopyTo(*m_answersRoot);
    auto* const toggle = m_answersRoot->GetChildren()[m_toggles.size()]->Get<QuestionnaireToggle>();
    toggle->Set(answer, m_kind == Kind::Multi);
    Subscribe(toggle->onPressed, &QuestionnairePage::OnTogglePressed);
    m_toggles.push_back(toggle);
  }
}

void QuestionnairePage::Reset()
{
  m_answers.clear();
  for (QuestionnaireToggle* const toggle : m_toggles)
    toggle->SetSelect(false);
  if (m_slider) {
    m_slider->SetValue(0);
    OnSliderChanged(0);
  }
  SetAnswered(m_kind == Kind::Opening);
}

std::vector<int> QuestionnairePage::GetAnswers() const
{
  return m_slider ? std::vector{int(m_slider->GetValue())} : m_answers;
}

void QuestionnairePage::SetAnswered(bool isAnswered)
{
  m_normalButton->GetObject().SetActive(isAnswered);
  if (m_unEnableButton)
    m_unEnableButton->SetActive(!isAnswered);
  if (m_slider) {
    for (UIGray* const part : m_slider->GetObject().GetAllBelow<UIGray>())
      part->SetUseGray(!isAnswered);
  }
}

// Chooses an answer. If several can be chosen, touching a chosen answer takes it back.
void QuestionnairePage::OnTogglePressed(int index)
{
  const bool isTakenBack = m_toggles[index]->IsSelected();
  if (isTakenBack && m_kind == Kind::Single)
    return;
  if (m_kind == Kind::Single)
    m_answers.clear();
  if (isTakenBack)
    std::erase(m_answers, index);
  else
    m_answers.push_back(index);
  for (int i = 0; i < int(m_toggles.size()); ++i)
    m_toggles[i]->SetSelect(std::ranges::count(m_answers, i) > 0);
  SetAnswered(!m_answers.empty());
}

void QuestionnairePage::OnSliderPressed()
{
  SetAnswered(true);
}

void QuestionnairePage::OnSliderChanged(float value)
{
  const auto& marks = m_sliderToggles->GetChildren();
  for (int i = 0; i < int(marks.size()); ++i) {
    marks[i]->Find("disc")->SetActive(i == int(value));
    marks[i]->Find("label")->Get<Text>()->SetStyleColor(i == int(value) ? "background" : "quietText");
  }
}

void QuestionnaireWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.4f;
  property.isWholePage = true;
}

// The template contains the first page, one page with choices, which is copied here, and the page with the
// slider.
void QuestionnaireWindow::OnInit()
{
  SceneObject& choices = *m_pages->GetChildren()[1];
  for (int i = 2; i + 1 < int(questions.size()); ++i)
    choices.CopyTo(*m_pages).SetSiblingIndex(i);
  for (int i = 0; i < int(questions.size()); ++i) {
    m_pageList.push_back(m_pages->GetChildren()[i]->Get<QuestionnairePage>());
    if (!questions[i].answers.empty())
      m_pageList[i]->SetQuestion(questions[i]);
    Subscribe(m_pageList[i]->onConfirm, &QuestionnaireWindow::OnConfirm);
  }
}

void QuestionnaireWindow::OnBeforeShow(UIWindowContextData*)
{
  std::ranges::for_each(m_pageList, &QuestionnairePage::Reset);
  ShowPage(0);
}

void QuestionnaireWindow::ShowPage(int index)
{
  m_currentPageIndex = index;
  m_progressRect->SetWidth(m_contentPanel->GetRect().width * float(index) / float(m_pageList.size()));
  for (int i = 0; i < int(m_pageList.size()); ++i)
    m_pageList[i]->GetObject().SetActive(i == index);
}

void QuestionnaireWindow::OnConfirm()
{
  if (m_currentPageIndex + 1 < int(m_pageList.size()))
    ShowPage(m_currentPageIndex + 1);
  else if (!IsLock())
    Finish();
}

void QuestionnaireWindow::Finish()
{
  JsonValue answers = JsonValue::List();
  for (const QuestionnairePage* const page : m_pageList) {
    JsonValue::List ofPage;
    for (const int answer : page->GetAnswers())
      ofPage.emplace_back(answer);
    answers.Add(std::move(ofPage));
  }
  GlobalData::FinishedQuestionnaireData = ToJson(answers);
  GlobalData::IsFinishedQuestionnaire = true;
  UIBridge::onFinishedQuestionnaire.Raise({});
  Hide();
}

void QuestionnaireWindow::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Hide();
}

void QuestionnaireWindow::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenRightToCenter(m_contentPanel.Get(), GetBgMask(), std::move(onComplete));
}

void QuestionnaireWindow::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenCenterToRight(m_contentPanel.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
