#include "support/FeedbackSecondWindow.h"

#include "ui/windows/UIManager.h"

namespace vessa {

void FeedbackSecondWindow::ShowView(const FAQEntry& category)
{
  UIManager::Instance()->ShowWindow<FeedbackSecondWindow>(
      std::make_shared<UIWindowContextData>("", category));
}

void FeedbackSecondWindow::OnInit()
{
  m_scrollMenu->Init();
}

void FeedbackSecondWindow::OnBeforeShow(UIWindowContextData* showData)
{
  const FAQEntry category = *showData->GetData<FAQEntry>();
  m_title->SetText(category->DescText);
  std::vector<FeedbackScrollItem::ShowData> lines;
  for (const FAQLevelData* const question : category->NextLevelList)
    lines.push_back(FeedbackScrollItem::ForQuestion({category, question}));
  FeedbackScrollItem::Fill(*m_scrollMenu, lines);
}

void FeedbackSecondWindow::OnAfterHide(UIWindowContextData*)
{
  m_scrollMenu->ClearAll();
}

}  // namespace vessa
