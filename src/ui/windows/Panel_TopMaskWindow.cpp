#include "ui/windows/Panel_TopMaskWindow.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "ui/windows/UIManager.h"

namespace vessa {

namespace {

// An OpenTopMask() call that CloseTopMask() hasn't ended yet. The mask stays while there is one.
struct Reason {
  Ref<const Tracked> owner;
  bool isOwned = false;

  bool IsGone() const { return isOwned && !owner; }
};

PerRun<std::vector<Reason>> reasons;

void AddReason(const Reason& reason, bool showLoading)
{
  UIManager* const manager = UIManager::Instance();
  if (!manager)
    return;
  if (!manager->IsWindowShown<Panel_TopMaskWindow>())
    manager->ShowWindow<Panel_TopMaskWindow>(std::make_shared<UIWindowContextData>("hello", showLoading));
  reasons->push_back(reason);
}

void HideWithoutReason()
{
  std::erase_if(*reasons, [](const Reason& reason) { return reason.IsGone(); });
  UIManager* const manager = UIManager::InstanceNotAutoCreate();
  if (reasons->empty() && manager)
    manager->HideWindow<Panel_TopMaskWindow>();
}

void RemoveReason(const Reason& reason)
{
  const auto found = std::ranges::find_if(*reasons, [&](const Reason& other) {
    return other.isOwned == reason.isOwned && other.owner == reason.owner;
  });
  if (found == reasons->end())
    return Log::Warning("Panel_TopMaskWindow is closed more often than it was opened");
  reasons->erase(found);
  HideWithoutReason();
}

}  // namespace

void Panel_TopMaskWindow::OpenTopMask(const Tracked* owner, bool showLoading)
{
  AddReason({.owner = owner, .isOwned = true}, showLoading);
}

void Panel_TopMaskWindow::CloseTopMask(const Tracked* owner)
{
  RemoveReason({.owner = owner, .isOwned = true});
}

void Panel_TopMaskWindow::OpenTopMask(bool showLoading)
{
  AddReason({}, showLoading);
}

void Panel_TopMaskWindow::CloseTopMask()
{
  RemoveReason({});
}

void Panel_TopMaskWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Top3;
  property.bgMaskMode = UIWindowBgMaskMode::Normal;
}

void Panel_TopMaskWindow::OnBeforeShow(UIWindowContextData* showData)
{
  const bool* const showLoading = OpenedWith<bool>(showData);
  if (m_loading)
    m_loading->SetActive(showLoading && *showLoading);
}

void Panel_TopMaskWindow::OnUpdate()
{
  HideWithoutReason();
}

}  // namespace vessa
