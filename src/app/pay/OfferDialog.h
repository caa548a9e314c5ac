#pragma once

#include <optional>

#include "app/TokenOrVideo.h"
#include "app/pay/DealThing.h"
#include "framework/OwedAnswer.h"
#include "framework/ScreenOpeners.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Base class for dialogs that offer something for a token or a video. The answer is how the player wants to
// pay, or Paid::Nothing if the dialog closes in any other way. Other pop-ups wait until it is closed.
class OfferDialog : public DialogWindow {
public:
  using Paid = TokenOrVideo::Paid;
  using Offer = TokenOrVideo::Offer;

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnAndroidBackDown() override;
  void OnClickBgMask() override { OnAndroidBackDown(); }

protected:
  template <class Window>
  static Window* Open(const Offer& offer, OwedAnswer<Paid> answer);  // null if the window can't be shown
  virtual void Cancel() { Answer(Paid::Nothing); }
  void Answer(Paid paid);
  const Offer& GetOffer() const { return m_offer; }
  DealThing* GetDeal() const { return m_deal.Get(); }

private:
  Maybe<DealThing> m_deal;
  Maybe<LocalizationAgent> m_question;
  Offer m_offer;
  OwedAnswer<Paid> m_answer;
  std::optional<PopUpPause> m_pause;

  REFLECT_FIELDS_FROM(OfferDialog, DialogWindow, m_deal, m_question)
};

template <class Window>
Window* OfferDialog::Open(const Offer& offer, OwedAnswer<Paid> answer)
{
  Window* const window =
      UIManager::Instance()->ShowWindow<Window>(std::make_shared<UIWindowContextData>("offer", offer));
  if (window)
    static_cast<OfferDialog*>(window)->m_answer = std::move(answer);
  return window;
}

}  // namespace vessa
