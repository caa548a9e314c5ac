#include "ui/windows/BaseWindow.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/MarginCover.h"
#include "engine/widgets/Button.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void WindowListener::SetWindow(BaseWindow* window)
{
  m_window = window;
}

// Notifies the window when one of its buttons or its mask is clicked.
class WindowButton : public Component {
public:
  void Hear(BaseWindow& window, Button& button, bool isMask)
  {
    m_window = &window;
    m_isMask = isMask;
    Subscribe(button.onClick, &WindowButton::OnClick);
  }

private:
  void OnClick()
  {
    if (!m_window || m_window->IsLock())
      return;
    if (m_isMask)
      m_window->OnClickBgMask();
    else
      m_window->OnClickButton(GetObject());
  }

  Ref<BaseWindow> m_window;  // not reflected, so that a copied button doesn't notify this window
  bool m_isMask = false;

  REFLECT_FIELDS(WindowButton)
};

template <class... Args>
void BaseWindow::TellListeners(void (IWindowListener::*hook)(Args...), Args... args)
{
  for (std::size_t i = 0; i < m_windowListenerList.size(); ++i) {
    if (WindowListener* const listener = m_windowListenerList[i].Get())
      (listener->*hook)(args...);
  }
}

void BaseWindow::Init()
{
  m_minPanelDepth = 1;
  m_panelCanvas = GetObject().Get<Canvas>();
  if (!m_panelCanvas)
    Log::Warning(std::string("can not find Canvas on window, window = ") + std::string(GetClass().name) +
                 ". you should add Canvas component on window's prefab and enable overrideSorting!");
  m_windowListenerList.clear();
  for (WindowListener* listener : GetObject().GetAllBelow<WindowListener>())
    m_windowListenerList.push_back(listener);
  OnInitProperty(m_windowProperty);
  OnInit();
  for (std::size_t i = 0; i < m_windowListenerList.size(); ++i) {
    if (WindowListener* const listener = m_windowListenerList[i].Get()) {
      listener->SetWindow(this);
      listener->OnWindowInit();
    }
  }
}

void BaseWindow::InitEnd()
{
  OnInitEnd();
  TellListeners(&IWindowListener::OnWindowInitEnd);
}

void BaseWindow::BeforeShow(UIWindowContextData* showData)
{
  OnBeforeShow(showData);
  TellListeners(&IWindowListener::OnWindowBeforeShow, showData);
  m_isShown = true;
  m_isLock = true;
}

void BaseWindow::Internal_OnShow(UIWindowContextData* showData)
{
  OnShow(showData);
  TellListeners(&IWindowListener::OnWindowShow, showData);
}

void BaseWindow::AfterShow(UIWindowContextData* showData)
{
  m_isLock = false;
  OnAfterShow(showData);
  TellListeners(&IWindowListener::OnWindowAfterShow, showData);
}

void BaseWindow::BeforeHide(UIWindowContextData* hideData)
{
  EndShowing();
  for (const Ref<WindowListener>& listener : m_windowListenerList) {
    if (listener)
      listener->EndShowing();
  }
  OnBeforeHide(hideData);
  TellListeners(&IWindowListener::OnWindowBeforeHide, hideData);
  m_isLock = true;
}

void BaseWindow::Internal_OnHide(UIWindowContextData* hideData)
{
  OnHide(hideData);
  TellListeners(&IWindowListener::OnWindowHide, hideData);
}

void BaseWindow::AfterHide(UIWindowContextData* hideData)
{
  m_isShown = false;
  m_isLock = false;
  OnAfterHide(hideData);
  TellListeners(&IWindowListener::OnWindowAfterHide, hideData);
}

void BaseWindow::ResetWindow(UIWindowContextData* data)
{
  OnResetWindow(data);
  TellListeners(&IWindowListener::OnWindowReset, data);
}

void BaseWindow::AfterAddBgMask(SceneObject& bgMask)
{
  if (m_bgMaskObj && &m_bgMaskObj->GetObject() != &bgMask)
    m_bgMaskObj->GetObject().Destroy();
  m_bgMaskObj = bgMask.Get<Image>();
  bgMask.GetOrAdd<WindowButton>().Hear(*this, bgMask.GetOrAdd<Button>(), true);
  bgMask.Get<MarginCover>()->SetEnabled(!GetWindowProperty().isWholePage);
  OnAddBgMask(bgMask);
}

void BaseWindow::OnFirstFrame()
{
  for (Button* button : GetObject().GetAllBelow<Button>()) {
    if (!m_bgMaskObj || &button->GetObject() != &m_bgMaskObj->GetObject())
      button->GetObject().Add<WindowButton>().Hear(*this, *button, false);
  }
  OnStart();
}

UIPoolSet& BaseWindow::GetPoolSet()
{
  if (!m_poolSet)
    m_poolSet = std::make_unique<UIPoolSet>(GetObject());
  return *m_poolSet;
}

void BaseWindow::Hide(bool animate)
{
  if (UIManager* const manager = UIManager::InstanceNotAutoCreate())
    manager->HideWindow(*this, animate);
}

void BaseWindow::Hide(std::function<void()> onComplete)
{
  if (UIManager* const manager = UIManager::InstanceNotAutoCreate())
    manager->HideWindow(*this, true, nullptr, std::move(onComplete));
}

void BaseWindow::Close(bool animate)
{
  UIManager* const manager = UIManager::InstanceNotAutoCreate();
  if (!manager)
    return;
  if (!animate)
    return manager->DestroyWindow(*this);
  const std::string name(GetClass().name);
  manager->HideWindow(*this, true, nullptr, [manager = Ref<UIManager>(manager), name] {
    if (manager && !manager->IsWindowShown(name))
      manager->DestroyWindow(name);
  });
}

Sequence& BaseWindow::NewTransition()
{
  m_transition.Kill();
  return m_transition = Tween();
}

namespace {

using SetVector = void (*)(SceneObject&, Vec3);

Routine Animate(Ref<SceneObject> target, SetVector set, Vec3 from, Vec3 to, float duration,
                std::function<void()> onComplete, Curve curve)
{
  if (!target)
    co_return;
  const float speed = 1 / std::max(duration, 0.0001f);
  set(*target, from);
  for (float percent = 0; percent < 1;) {
    co_yield Frames{1};
    if (!target)
      co_return;
    percent += Clock::FrameTime() * speed;
    const float share = curve.keys.size() >= 2 ? curve.At(percent) : std::clamp(percent, 0.0f, 1.0f);
    set(*target, Lerp(from, to, share));
  }
  set(*target, to);
  if (onComplete)
    onComplete();
}

}  // namespace

void BaseWindow::MoveTo(SceneObject* target, Vec3 from, Vec3 to, float duration,
                        std::function<void()> onComplete, const Curve* curve)
{
  const SetVector set = [](SceneObject& object, Vec3 position) { object.SetLocalPosition(position); };
  Run(Animate(target, set, from, to, duration, std::move(onComplete), curve ? *curve : Curve()));
}

void BaseWindow::ScaleTo(SceneObject* target, Vec3 from, Vec3 to, float duration,
                         std::function<void()> onComplete, const Curve* curve)
{
  const SetVector set = [](SceneObject& object, Vec3 scale) { object.SetScale(scale); };
  Run(Animate(target, set, from, to, duration, std::move(onComplete), curve ? *curve : Curve()));
}

static Routine DelayThenDo(float delay, bool waitForEndOfFrame, std::function<void()> action)
{
  if (delay > 0)
    co_yield Seconds{delay};
  if (waitForEndOfFrame)
    co_yield EndOfFrame{};
  action();
}

void BaseWindow::DelayDoAction(float delay, bool dependentSelf, bool waitForEndOfFrame,
                               std::function<void()> action)
{
  const Routine routine = DelayThenDo(delay, waitForEndOfFrame, std::move(action));
  if (dependentSelf)
    Run(routine);
  else
    routine.Start(this);
}

}  // namespace vessa
