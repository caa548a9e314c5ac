#include "ui/windows/UIManager.h"

#include <algorithm>
#include <set>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/Resources.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "framework/Ask.h"
#include "packages/GamePackageLoader.h"
#include "packages/ResourceManager.h"
#include "sdk/SDKManager.h"
#include "ui/screen/IRenderOrder.h"
#include "ui/screen/UICamera.h"
#include "ui/screen/UITools.h"
#include "ui/windows/AfterQuiet.h"
#include "ui/windows/AwaitedWindow.h"

namespace vessa {

static std::set<std::string, std::less<>>& RegisteredNames()
{
  static std::set<std::string, std::less<>> names;
  return names;
}

void UIManager::RegisterWindow(const ComponentClass& type)
{
  if (RegisteredNames().emplace(type.name).second)
    Templates::Register(type);
}

bool UIManager::IsRegistered(std::string_view className)
{
  return RegisteredNames().contains(className);
}

std::vector<std::string> UIManager::GetRegisteredWindows()
{
  return {RegisteredNames().begin(), RegisteredNames().end()};
}

void UIManager::OnInit()
{
  SDKManager::Instance();  // creates the SDKManager, which reports the back key
  Subscribe(SDKManager::OnAndroidBackKeyDown, &UIManager::OnAndroidBackKey);
  Subscribe(AssetPackageResponse::OnUnloadAssetPackage, &UIManager::DestroyWindowsOf);
  SceneObject* root = Scenes::Root().Find("UI Root");
  if (!root)
    root = Templates::Make("ui/UI Root", Scenes::Root());
  if (!root)
    throw std::runtime_error("UIManager : Can not find UIRoot!");
  m_uiRoot = root;
  for (const auto& child : root->GetChildren()) {
    if (!m_uiRootCanvas)
      m_uiRootCanvas = child->Get<Canvas>();
    if (!m_uiCamera)
      m_uiCamera = child->Get<UICamera>();
  }
  if (!m_uiRootCanvas)
    throw std::runtime_error("UIManager : Can not find Canvas Root!");
  m_screenSize = Application::GetScreenSize();
  m_screenSaveArea = {0, 0, m_screenSize.x, m_screenSize.y};
}

Vec2 UIManager::GetCanvasActiveSize() const
{
  return m_uiRootCanvas ? m_uiRootCanvas->GetObject().GetRect().Size() : m_screenSize;
}

static std::string LayerName(UIWindowType type)
{
  static const std::map<UIWindowType, std::string> names = {
      {UIWindowType::Bottom, "Bottom"}, {UIWindowType::Fixed, "Fixed"},
      {UIWindowType::Normal, "Normal"}, {UIWindowType::Normal2, "Normal2"},
      {UIWindowType::Popup, "Popup"},   {UIWindowType::SpecialEffect, "SpecialEffect"},
      {UIWindowType::Popup2, "Popup2"}, {UIWindowType::Top, "Top"},
      {UIWindowType::Top2, "Top2"},     {UIWindowType::Top3, "Top3"},
      {UIWindowType::Debug, "Debug"}};
  return names.at(type);
}

SceneObject* UIManager::GetTargetWindowRoot(UIWindowType type)
{
  Ref<SceneObject>& root = m_windowRootDic[type];
  if (!root && m_uiRootCanvas) {
    root = &m_uiRootCanvas->GetObject().AddChild(LayerName(type) + "Root");
    UITools::FillInCanvas(*root);
    root->SetLayer(m_uiRootCanvas->GetObject().GetLayer());
  }
  return root.Get();
}

UIManager::Entry* UIManager::Find(const std::string& className)
{
  const auto found = m_allWindowsDic.find(className);
  return found != m_allWindowsDic.end() && found->second.window ? &found->second : nullptr;
}

UIManager::Entry* UIManager::Create(const std::string& className)
{
  SceneObject* const object = Templates::Make("ui/" + className, m_uiRootCanvas->GetObject());
  if (!object) {
    Log::Error("Loaded window prefab is null! window = " + className + ", prefabPath = ui/" + className);
    return nullptr;
  }
  BaseWindow* const window = object->Get<BaseWindow>();
  if (!window || window->GetClass().name != className) {
    Log::Error("The template ui/" + className + " has no component " + className);
    object->DestroyNow();
    return nullptr;
  }
  window->Init();
  UITools::AddChildToTarget(*GetTargetWindowRoot(window->GetWindowProperty().windowType), *object);
  Entry& entry = m_allWindowsDic[className];
  entry = {.window = window, .request = entry.request + 1, .showing = m_showings};
  window->InitEnd();
  return &entry;
}

// Whether this is still the latest request for the window. Checked after each hook, because a hook may hide,
// show or destroy its own window.
bool UIManager::IsCurrent(const std::string& className, int request)
{
  Entry* const entry = Find(className);
  return entry && entry->request == request;
}

BaseWindow* UIManager::ShowWindow(const std::string& className, UIContext showData, bool animate,
                                  std::function<void()> onComplete)
{
  CutLeavingShort(className);
  Entry* entry = Find(className);
  if (entry && entry->state != State::Hidden)
    return entry->window.Get();
  if (!entry)
    entry = Create(className);
  if (!entry) {
    Log::Error("CreateWindow() failed! window = " + className);
    return nullptr;
  }
  const Ref<BaseWindow> window = entry->window;
  if (window->IsLock())
    return window.Get();
  AdjustWindowDepth(*window);
  AddColliderBgForWindow(*window);

  const int request = ++entry->request;
  entry->state = State::Preparing;
  entry->showing = ++m_showings;
  window->BeforeShow(showData.get());
  if (IsCurrent(className, request))
    window->GetObject().SetActive(true);
  if (IsCurrent(className, request))
    window->Internal_OnShow(showData.get());
  if (!IsCurrent(className, request))
    return window.Get();

  Find(className)->state = State::Entering;
  MarkTopWindowChanged();
  const auto finish = [self = Ref<UIManager>(this), className, request, showData, onComplete] {
    if (self)
      self->FinishShow(className, request, showData, onComplete);
  };
  const bool hidesAgain = IsCurrent(className, request) && Find(className)->hideAfterShow;
  auto* const animation = animate && !hidesAgain ? dynamic_cast<IWindowAnimation*>(window.Get()) : nullptr;
  if (animation)
    animation->EnterAnimation(showData.get(), finish);
  else
    finish();
  if (window)
    onWindowShowImmediate.Raise(window.Get());
  return window.Get();
}

void UIManager::FinishShow(const std::string& className, int request, UIContext showData,
                           std::function<void()> onComplete)
{
  if (!IsCurrent(className, request) || Find(className)->state != State::Entering)
    return;
  Entry& entry = *Find(className);
  entry.state = State::Shown;
  const bool hides = std::exchange(entry.hideAfterShow, false);
  const Ref<BaseWindow> window = entry.window;
  window->AfterShow(showData.get());
  if (onComplete)
    onComplete();
  if (hides && window)
    HideWindow(*window, false);
}

// The mark that all AwaitedWindow objects share; expires with the last of them.
static PerRun<std::weak_ptr<void>> awaited;

AwaitedWindow::AwaitedWindow() : m_mark(awaited->lock()), m_showings(UIManager::Instance()->CountShowings())
{
  if (!m_mark)
    *awaited = m_mark = std::make_shared<char>();
}

bool AwaitedWindow::Exists()
{
  return !awaited->expired();
}

bool AwaitedWindow::IsCovered() const
{
  return UIManager::Instance()->IsCoveredSince(m_showings);
}

// Returns the name of the package that contains the window's template, or an empty text if the template ships
// with the game.
static std::string FindPackageOf(const std::string& className)
{
  return Ask(&GamePackageLoader::FindOwner, "ui/" + className);
}

void UIManager::PrepareWindow(const std::string& className, std::function<void()> show,
                              std::vector<std::string> pictures)
{
  pictures.push_back("ui/" + className);
  Resources::Preload(pictures, this, [this, className, show = std::move(show), asked = AwaitedWindow()] {
    if (!asked.IsCovered())
      return show();
    Log::Info("A request to open " + className + " is dropped: another window has opened meanwhile");
    if (const std::string package = FindPackageOf(className); !package.empty() && !IsInViewOf(package))
      Game::ResourceManager::Instance()->Release_Ab_Package(package);
  });
}

bool UIManager::IsCoveredSince(int showings)
{
  const BaseWindow* const top = GetCurrentTopWindow();
  return top && Find(std::string(top->GetClass().name))->showing > showings;
}

void UIManager::HideWindow(const std::string& className, bool animate, UIContext hideData,
                           std::function<void()> onComplete)
{
  Entry* const entry = Find(className);
  if (entry && entry->state == State::Leaving && !animate)
    return CutLeavingShort(className);
  if (!entry || entry->state == State::Hidden || entry->state == State::Leaving)
    return;
  if (entry->state == State::Preparing) {
    entry->hideAfterShow = true;
    return;
  }
  const Ref<BaseWindow> window = entry->window;
  if (window->IsLock()) {
    Log::Info("A request to hide " + className + " is dropped: it is still opening, or locked");
    return;
  }
  const int request = ++entry->request;
  entry->state = State::Leaving;
  window->BeforeHide(hideData.get());
  const auto finish = [self = Ref<UIManager>(this), className, request, hideData, onComplete] {
    if (self)
      self->FinishHide(className, request, hideData, onComplete);
  };
  if (IsCurrent(className, request))
    Find(className)->finishLeaving = finish;
  MarkTopWindowChanged();
  auto* const animation = animate ? dynamic_cast<IWindowAnimation*>(window.Get()) : nullptr;
  if (animation && IsCurrent(className, request))
    animation->ExitAnimation(hideData.get(), finish);
  else
    finish();
  if (window)
    onWindowHideImmediate.Raise(window.Get());
}

void UIManager::FinishHide(const std::string& className, int request, UIContext hideData,
                           std::function<void()> onComplete)
{
  if (!IsCurrent(className, request) || Find(className)->state != State::Leaving)
    return;
  Find(className)->finishLeaving = nullptr;
  const Ref<BaseWindow> window = Find(className)->window;
  window->Internal_OnHide(hideData.get());
  if (IsCurrent(className, request)) {
    window->GetObject().SetActive(false);
    if (Entry* const entry = Find(className)) {
      entry->state = State::Hidden;
      entry->showing = m_showings;
    }
  }
  if (window)
    window->AfterHide(hideData.get());
  if (onComplete)
    onComplete();
}

// If the window is just being hidden, completes that at once and stops the exit animation.
void UIManager::CutLeavingShort(const std::string& className)
{
  Entry* const entry = Find(className);
  const auto finish = entry ? std::exchange(entry->finishLeaving, nullptr) : nullptr;
  if (!finish)
    return;
  entry->window->StopTransition();
  finish();
}

void UIManager::HideWindow(BaseWindow& window, bool animate, UIContext hideData,
                           std::function<void()> onComplete)
{
  HideWindow(std::string(window.GetClass().name), animate, std::move(hideData), std::move(onComplete));
}

void UIManager::HideWindowAndDestroy(const std::string& className)
{
  HideWindow(className, true, nullptr, [self = Ref<UIManager>(this), className] {
    if (!self)
      return;
    self->NextFrame([self, className] {
      if (self && !self->IsWindowShown(className))
        self->DestroyWindow(className);
    });
  });
}

std::vector<std::string> UIManager::GetNames(bool (*fits)(const Entry&)) const
{
  std::vector<std::string> names;
  for (const auto& [name, entry] : m_allWindowsDic) {
    if (entry.window && fits(entry))
      names.push_back(name);
  }
  return names;
}

void UIManager::HideAllWindow(bool includeFixed)
{
  const auto isVisible = [](const Entry& entry) { return entry.IsShown() || entry.state == State::Leaving; };
  for (const std::string& name : GetNames(isVisible)) {
    Entry* entry = Find(name);
    if (!includeFixed && entry && entry->window->GetWindowProperty().windowType == UIWindowType::Fixed)
      continue;
    CutLeavingShort(name);
    entry = Find(name);
    if (!entry || !entry->IsShown())
      continue;
    const Ref<BaseWindow> window = entry->window;
    const int request = ++entry->request;  // the end of the enter animation is ignored from now on
    entry->state = State::Leaving;
    window->StopTransition();
    window->BeforeHide(nullptr);
    FinishHide(name, request, nullptr, nullptr);
  }
  MarkTopWindowChanged();
}

void UIManager::DestroyWindow(const std::string& className)
{
  Entry* const entry = Find(className);
  if (!entry)
    return Log::Info("the window is not exist, can't destroy it! window = " + className);
  const Ref<BaseWindow> window = entry->window;
  m_allWindowsDic.erase(className);
  MarkTopWindowChanged();
  onWindowDestroyImmediate.Raise(window.Get());
  if (!window)
    return;
  const bool givesTemplateBack = window->GetWindowProperty().removeTemplateCacheOnDestroy;
  window->GetObject().DestroyNow();
  // Templates that ship with the game stay in memory, so that their windows open quickly again.
  const std::string package = givesTemplateBack ? FindPackageOf(className) : "";
  if (!package.empty())
    Game::ResourceManager::Instance()->Release_Ab_Asset(className, package);
}

void UIManager::DestroyWindow(BaseWindow& window)
{
  DestroyWindow(std::string(window.GetClass().name));
}

void UIManager::DestroyAllWindow()
{
  const auto goes = [](const Entry& entry) { return !entry.window->GetWindowProperty().dontDestroy; };
  for (const std::string& name : GetNames(goes))
    DestroyWindow(name);
}

void UIManager::DestroyForgottenWindows()
{
  constexpr int remembered = 20;
  for (const std::string& name : GetNames([](const Entry& entry) { return entry.state == State::Hidden; })) {
    const Entry* const entry = Find(name);  // Null if destroying another window has also destroyed this one.
    if (entry && entry->showing <= m_showings - remembered && !entry->window->GetWindowProperty().dontDestroy)
      DestroyWindow(name);
  }
}

void UIManager::DestroyWindowsOf(const std::string& packageName)
{
  for (const std::string& name : GetNames([](const Entry&) { return true; })) {
    if (FindPackageOf(name) == packageName)
      DestroyWindow(name);
  }
}

bool UIManager::IsInViewOf(const std::string& packageName) const
{
  return std::ranges::any_of(m_allWindowsDic, [&](const auto& named) {
    const BaseWindow* const window = named.second.window.Get();
    return window && window->GetObject().IsActiveInTree() && FindPackageOf(named.first) == packageName;
  });
}

BaseWindow* UIManager::GetWindow(const std::string& className) const
{
  const auto found = m_allWindowsDic.find(className);
  return found == m_allWindowsDic.end() ? nullptr : found->second.window.Get();
}

bool UIManager::IsWindowShown(const std::string& className) const
{
  const auto found = m_allWindowsDic.find(className);
  return found != m_allWindowsDic.end() && found->second.IsShown();
}

BaseWindow* UIManager::PreLoadWindow(const std::string& className)
{
  if (Entry* const known = Find(className))
    return known->window.Get();
  Entry* const entry = Create(className);
  if (!entry)
    return nullptr;
  AdjustWindowDepth(*entry->window);
  AddColliderBgForWindow(*entry->window);
  entry->window->GetObject().SetActive(false);
  return entry->window.Get();
}

void UIManager::ResetWindow(const std::string& className, UIContext data)
{
  if (BaseWindow* const window = GetWindow(className))
    window->ResetWindow(data.get());
  else
    Log::Info("the window is not exist, can't reset it! window = " + className);
}

std::vector<BaseWindow*> UIManager::GetAllShownWindows() const
{
  std::vector<const Entry*> shown;
  for (const auto& [name, entry] : m_allWindowsDic) {
    if (entry.IsShown())
      shown.push_back(&entry);
  }
  std::ranges::sort(shown, {}, &Entry::showing);
  std::vector<BaseWindow*> windows;
  for (const Entry* entry : shown)
    windows.push_back(entry->window.Get());
  return windows;
}

void UIManager::MarkTopWindowChanged()
{
  m_topWindowIsKnown = false;
  ForgetLastTouch();
  TopWindowChanged.Raise();
}

BaseWindow* UIManager::GetCurrentTopWindow()
{
  if (std::exchange(m_topWindowIsKnown, true))
    return m_topWindowCache.Get();
  m_topWindowCache = nullptr;
  for (BaseWindow* window : GetAllShownWindows()) {
    const bool isHigher =
        !m_topWindowCache || window->GetMinPanelDepth() > m_topWindowCache->GetMinPanelDepth();
    if (window->GetWindowProperty().allowBecomeTopWindow && isHigher)
      m_topWindowCache = window;
  }
  return m_topWindowCache.Get();
}

bool UIManager::IsAtRestOnTop(std::string_view className)
{
  const BaseWindow* const top = GetCurrentTopWindow();
  return top && !top->IsLock() && top->GetClass().name == className;
}

void UIManager::AdjustWindowDepth(BaseWindow& window)
{
  const UIWindowType type = window.GetWindowProperty().windowType;
  const int top = UITools::GetTargetMaxPanelDepth(*GetTargetWindowRoot(type), false);
  const int depth = std::max(int(type), top + 1);
  if (window.m_minPanelDepth == depth)
    return;
  UITools::SetTargetMinPanelDepth(window.GetObject(), depth);
  window.m_minPanelDepth = depth;
}

void UIManager::AddColliderBgForWindow(BaseWindow& window)
{
  const UIWindowProperty& property = window.GetWindowProperty();
  if (window.HasColliderBg() || property.bgMaskMode == UIWindowBgMaskMode::None)
    return;
  const float alpha = property.bgMaskMode == UIWindowBgMaskMode::Black ? property.bgMaskAlpha : 0;
  if (SceneObject* const mask = UITools::AddBgColliderToTarget(window.GetObject(), alpha))
    window.AfterAddBgMask(*mask);
}

void UIManager::OnFrame()
{
  if (BaseWindow* const top = GetCurrentTopWindow())
    top->OnInputKeyUpdate();
}

void UIManager::OnAndroidBackKey()
{
  if (BaseWindow* const top = GetCurrentTopWindow())
    top->OnAndroidBackDown();
}

}  // namespace vessa
