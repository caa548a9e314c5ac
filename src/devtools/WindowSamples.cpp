#include "devtools/WindowSamples.h"

#include <algorithm>

#include "engine/Application.h"
#include "engine/Resources.h"
#include "paint/PaintController.h"
#include "sample/OpenAllPackages.h"
#include "ui/UIManager.h"

namespace vessa {

static PerRun<std::vector<WindowSample>> samples;

void WindowSamples::Add(std::vector<WindowSample> more)
{
  std::ranges::move(more, std::back_inserter(*samples));
}

static WindowSample Find(const std::string& window)
{
  const auto sample = std::ranges::find(*samples, window, &WindowSample::window);
  return sample == samples->end() ? WindowSample{window} : *sample;
}

std::vector<WindowSample> WindowSamples::GetAll()
{
  std::vector<WindowSample> all;
  for (const std::string& window : UIManager::GetRegisteredWindows())
    all.push_back(Find(window));
  return all;
}

static bool IsPictureOpen()
{
  const PaintController* const painting = PaintController::InstanceNotAutoCreate();
  return painting && painting->GetCurrentState() == PaintController::State::Ready;
}

std::string WindowSamples::Open(const std::string& window)
{
  if (!UIManager::IsRegistered(window))
    return "No window is called '" + window + "'";
  const WindowSample sample = Find(window);
  if (!sample.comesOnly.empty())
    return window + " comes only " + sample.comesOnly;
  if (sample.isOverPicture && !IsPictureOpen())
    return window + " needs an open picture";
  if (!Resources::Exists("ui/" + window + ".xml"))
    OpenAllPackages();
  UIManager& windows = *UIManager::Instance();
  windows.PrepareWindow(
      window, sample.open ? sample.open : [&windows, window] { windows.ShowWindow(window); });
  return "";
}

}  // namespace vessa
