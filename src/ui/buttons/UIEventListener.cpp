#include "ui/buttons/UIEventListener.h"

#include "framework/tools/MethodExtensions.h"

namespace vessa {

UIEventListener* UIEventListener::Get(SceneObject* object)
{
  return MethodExtensions::GetOrAddComponent<UIEventListener>(object);
}

UIClickListener* UIClickListener::Get(SceneObject* object)
{
  return MethodExtensions::GetOrAddComponent<UIClickListener>(object);
}

UIPressListener* UIPressListener::Get(SceneObject* object)
{
  return MethodExtensions::GetOrAddComponent<UIPressListener>(object);
}

bool UIEventListener::HearsDrags() const
{
  return onBeginDrag.CountListeners() + onDrag.CountListeners() + onEndDrag.CountListeners() > 0;
}

void UIEventListener::OnBeginDrag(PointerEvent& event)
{
  if (HearsDrags())
    onBeginDrag.Raise(&GetObject(), &event);
  else
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnBeginDrag);
}

void UIEventListener::OnDrag(PointerEvent& event)
{
  if (HearsDrags())
    onDrag.Raise(&GetObject(), &event);
  else
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnDrag);
}

void UIEventListener::OnEndDrag(PointerEvent& event)
{
  if (HearsDrags())
    onEndDrag.Raise(&GetObject(), &event);
  else
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnEndDrag);
}

}  // namespace vessa
