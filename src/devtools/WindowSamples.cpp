/*
 * Keeps the samples that features add and opens windows with them. Open() returns a message for
 * the first obstacle it meets; if there is none, it starts the routine Show(), which may first
 * wait for the window's event.
 */
#include "devtools/WindowSamples.h"

#include <algorithm>

#include "devtools/DebugOptions.h"
#include "engine/base/PerRun.h"
#include "engine/base/Routine.h"
#include "engine/drawing/Resources.h"
#include "paint/PaintController.h"
#include "sample/OpenAllPackages.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static PerRun<std::vector<WindowSample>> samples;

void WindowSamples::Add(std::vector<WindowSample> more)
{
  std::ranges::move(more, std::back_inserter(*samples));
}

static WindowSample Find(const std::string& window)
{
  // If several samples name the same window, the first one added wins. A window without one gets a
  // sample that holds just its name.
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

// Takes the sample by value, because the routine may still be waiting after Open() has returned.
// The condition below refers to this copy.
static Routine Show(WindowSample sample)
{
  if (const auto& isOpen = sample.event.isOpen)
    co_yield Until{[&isOpen] { return isOpen(); }};
  UIManager& windows = *UIManager::Instance();
  const auto showByName = [&windows, window = sample.window] { windows.ShowWindow(window); };
  windows.PrepareWindow(sample.window, sample.open ? sample.open : showByName);
}

std::string WindowSamples::Open(const std::string& window)
{
  if (!UIManager::IsRegistered(window))
    return "No window is called '" + window + "'";
  const WindowSample sample = Find(window);
  if (!sample.comesOnly.empty())
    return window + " opens only " + sample.comesOnly;
  if (sample.isOverPicture && !IsPictureOpen())
    return window + " needs an open picture";
  // Comes after the checks above, so that a refused window doesn't start its event.
  const std::string mistake = sample.event.option.empty() ? "" : DebugOptions::Do(sample.event.option);
  if (!mistake.empty())
    return mistake;
  if (!Resources::Exists("ui/" + window + ".xml"))
    OpenAllPackages();
  Show(sample).Start();
  return "";
}

}  // namespace vessa
