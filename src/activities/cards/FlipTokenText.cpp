#include "activities/cards/FlipTokenText.h"

#include <algorithm>

#include "activities/cards/FlipCardActivityProxy.h"
#include "framework/events/Data.h"

namespace vessa {

void FlipTokenText::OnCreated()
{
  Subscribe(GameResponse::Data::onFlipCardTokenChanged, &FlipTokenText::OnTokenChanged);
}

void FlipTokenText::OnEnabled()
{
  if (m_activityId >= 0)
    SetActivity(m_activityId);
}

void FlipTokenText::SetActivity(int activityId)
{
  const auto activity = FlipCardActivityProxy::Get()->GetDataWithID(activityId);
  m_activityId = activityId;
  m_counting.Complete();
  Show(activity ? activity->tokenCount : 0);
}

void FlipTokenText::Show(int count)
{
  GetObject().Get<LocalizationAgent>()->SetText("", "Flip Times:", std::to_string(count));
}

void FlipTokenText::OnTokenChanged(const FlipCardTokenChangedArgs& args)
{
  if (args.activitiyId != m_activityId)
    return;
  m_counting.Complete();
  if (args.newCouunt <= args.oldCouunt)
    return Show(args.newCouunt);
  const float seconds = 0.2f + 0.3f * std::min(float(args.newCouunt - args.oldCouunt), 1000.0f) / 1000;
  m_counting = Tween()
                   .Append(engine::ScaleTo(GetObject(), 1.3f, 0.3f))
                   .Append(NumberTo(float(args.oldCouunt), float(args.newCouunt), seconds,
                                    [this](float count) { Show(int(count)); })
                               .With(Ease::Linear))
                   .AppendInterval(0.2f)
                   .Append(engine::ScaleTo(GetObject(), 1, 0.3f));
}

}  // namespace vessa
