#include "app/pay/OfferDialog.h"

namespace vessa {

void OfferDialog::OnInitProperty(UIWindowProperty& property)
{
  DialogWindow::OnInitProperty(property);
  property.windowType = UIWindowType::Top;
}

void OfferDialog::OnBeforeShow(UIWindowContextData* showData)
{
  m_pause.emplace();
  const Offer* const offer = OpenedWith<Offer>(showData);
  m_offer = offer ? *offer : Offer();
  if (m_deal)
    m_deal->Show(m_offer);
  if (m_question)
    m_question->SetText(!m_offer.question.empty() ? m_offer.question
                        : m_offer.picName.empty() ? "Use a token?"
                                                  : "Open this picture?");
}

void OfferDialog::OnAfterHide(UIWindowContextData*)
{
  m_answer.Drop();
  m_offer = {};
  m_pause.reset();
}

void OfferDialog::OnAndroidBackDown()
{
  if (!IsLock())
    Cancel();
}

// Takes the answer out before hiding the dialog, because OnAfterHide() would drop it.
void OfferDialog::Answer(Paid paid)
{
  OwedAnswer<Paid> answer = std::move(m_answer);
  Hide();
  answer.Give(paid);
}

}  // namespace vessa
