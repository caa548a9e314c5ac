#include "support/HelpPage.h"

#include "analytics/DialogEvents.h"
#include "config/Texts.h"
#include "engine/base/Format.h"
#include "support/FeedbackSecondWindow.h"
#include "support/FeedbackThirdWindow.h"
#include "support/FullScreenWindowMgr.h"

namespace vessa {

using StatisticsHelper::Action_FAQ;

void HelpPage::OnAfterShow(UIWindowContextData*)
{
  FullScreenWindowMgr::Instance()->AddWindow(*this);
}

void HelpPage::OnBeforeHide(UIWindowContextData*)
{
  FullScreenWindowMgr::Instance()->RemoveWindow(*this);
}

void FeedbackScrollItem::Fill(ReuseScrollRect& list, const std::vector<ShowData>& lines)
{
  list.ClearAll();
  list.StopMovement();
  for (const ShowData& line : lines)
    list.AppendItem(line.LevelData->Level == FAQShowLevel::First ? "Category" : "Question", line);
  list.SetNormalizedPosition({0, 1});
  list.Refresh(ReuseScrollRect::RefreshMode::Max);
}

FeedbackScrollItem::ShowData FeedbackScrollItem::ForCategory(const FAQEntry& category)
{
  return {category, [category] {
            StatisticsHelper::Send_Act_FAQ(Action_FAQ::question, category->Id);
            FeedbackSecondWindow::ShowView(category);
          }};
}

FeedbackScrollItem::ShowData FeedbackScrollItem::ForQuestion(const FAQEntry& question)
{
  return {question, [question] {
            if (question->NextLevelList.empty())
              return;
            StatisticsHelper::Send_Act_FAQ(Action_FAQ::question, question->Id);
            FeedbackThirdWindow::ShowView({question, question->NextLevelList.front()});
          }};
}

void FeedbackScrollItem::OnInit()
{
  Subscribe(m_button->onClick, &FeedbackScrollItem::OnClick);
}

void FeedbackScrollItem::OnRefresh(int, const std::any& data)
{
  const auto& [entry, onClick] = std::any_cast<const ShowData&>(data);
  m_onClick = onClick;
  GetObject().name = Format("item_{0}", entry->Id);
  const bool isCategory = entry->Level == FAQShowLevel::First;
  (isCategory ? m_textTitle : m_textTitleNormal)->SetText(entry->DescText);
  if (!isCategory)
    return;
  m_count->SetText(Format(DataHelper::GetLocalizationText("{0} questions"), entry->NextLevelList.size()));
  std::shared_ptr<Sprite> sign;
  if (!FromText("help/" + entry->DescKey, sign))
    FromText("help/question", sign);
  m_picture->SetSprite(std::move(sign));
}

void FeedbackScrollItem::OnClick()
{
  if (const auto onClick = m_onClick)  // copied, because the call may recycle this row
    onClick();
}

}  // namespace vessa
