#include "app/Panel_SamplingSurveyView.h"

#include "data/GamePrefs.h"
#include "engine/scene/Templates.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using TagResult = SurveyTag::Result;

namespace {

// An answer that the player can select: its text key, and its value in the report.
struct SampleSurceTagItemData {
  const char* txtStr;
  TagResult result;
};
constexpr SampleSurceTagItemData baddatas[] = {{"Bad linear design", TagResult::bad_linear},
                                               {"Bad color design", TagResult::bad_color},
                                               {"Bad color experience", TagResult::bad_experience},
                                               {"Too many small areas", TagResult::small_area},
                                               {"Crash/Freezing", TagResult::crash},
                                               {"Nothing special", TagResult::nothing_special}};
constexpr SampleSurceTagItemData gooddatas[] = {{"Like linear design", TagResult::good_linear},
                                                {"Like color design", TagResult::good_color},
                                                {"Like color experience", TagResult::good_experience},
                                                {"Too many small areas", TagResult::small_area},
                                                {"Nothing special", TagResult::nothing_special}};

}  // namespace

BaseWindow* Panel_SamplingSurveyView::ShowView(Type type, const std::string& picName)
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("type", type);
  context->Add("picName", picName);
  return UIManager::Instance()->ShowWindow<Panel_SamplingSurveyView>(context);
}

void Panel_SamplingSurveyView::OnInit()
{
  for (std::size_t i = 0; i < std::size(baddatas); ++i)
    m_allTagItems.push_back(Templates::Make("ui/SurveyTag", *m_tagItemRoot)->Get<SurveyTag>());
}

void Panel_SamplingSurveyView::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const type = OpenedWith<Type>(showData, "type");
  const auto* const picName = OpenedWith<std::string>(showData, "picName");
  m_statisticsType = type ? *type : Type::play_days_1;
  m_picName = picName ? *picName : "";
  m_inputField->SetText("");
  Choose(SampleSurveyExpType::none);
  ShowPart(1);
  GamePrefs::SetBool(GamePrefsKey::HasShownSamplingSurveyView, true);
  m_noFocusSave.emplace();
}

void Panel_SamplingSurveyView::OnBeforeHide(UIWindowContextData*)
{
  m_phaseTween.Kill();
  m_noFocusSave.reset();
}

auto Panel_SamplingSurveyView::GetFaces() const -> std::array<Face, 3>
{
  return {{{m_badBtnComp.Get(), SampleSurveyExpType::bad},
           {m_neutralBtnComp.Get(), SampleSurveyExpType::neutral},
           {m_goodBtnComp.Get(), SampleSurveyExpType::good}}};
}

void Panel_SamplingSurveyView::OnClickButton(SceneObject& button)
{
  for (const auto& [face, type] : GetFaces()) {
    if (&button != face)
      continue;
    Choose(type);
    ShowPart(2);
  }
  if (&button == m_OkBtn.Get() && m_curType != SampleSurveyExpType::none) {
    SendStatistics();
    ShowPart(3);
  } else if (&button == m_closeBtn.Get()) {
    HideUnlessLocked();
  }
}

// Selects a face and shows the answers that belong to it. Text that was already typed stays.
void Panel_SamplingSurveyView::Choose(SampleSurveyExpType type)
{
  m_curType = type;
  for (const auto& [face, own] : GetFaces()) {
    face->Find("normal")->SetActive(own == type);
    face->Find("gray")->SetActive(own != type);
  }
  const bool isGood = type == SampleSurveyExpType::good;
  m_title->SetText(isGood ? "What did you like?" : "What could be better?");
  const std::span<const SampleSurceTagItemData> data =
      isGood ? std::span<const SampleSurceTagItemData>(gooddatas) : baddatas;
  for (std::size_t i = 0; i < m_allTagItems.size(); ++i) {
    if (i < data.size())
      m_allTagItems[i]->Show(data[i].txtStr, data[i].result);
    else
      m_allTagItems[i]->GetObject().SetActive(false);
  }
}

void Panel_SamplingSurveyView::ShowPart(int part)
{
  constexpr float firstHeight = 560, thanksSeconds = 3;
  m_part1Comp->SetActive(part <= 2);
  m_part2Comp->SetActive(part == 2);
  m_part3Comp->SetActive(part == 3);
  m_content->SetHeight(part == 1   ? firstHeight
                       : part == 2 ? firstHeight + m_part2Comp->GetRect().height
                                   : m_part3Comp->GetRect().height);
  m_phaseTween.Kill();
  if (part == 3) {
    m_phaseTween = Tween();
    m_phaseTween.AppendInterval(thanksSeconds).AppendCall([this] { Hide(); });
  }
}

void Panel_SamplingSurveyView::SendStatistics()
{
  std::vector<TagResult> results;
  for (const SurveyTag* const tag : m_allTagItems) {
    if (tag->GetObject().IsActive() && tag->IsSelected())
      results.push_back(tag->GetResult());
  }
  StatisticsHelper::Send_Act_Sampling_Survey(m_statisticsType, results, m_inputField->GetText(),
                                             int(m_curType), m_picName);
}

void Panel_SamplingSurveyView::HideUnlessLocked()
{
  if (!IsLock())
    Hide();
}

}  // namespace vessa
