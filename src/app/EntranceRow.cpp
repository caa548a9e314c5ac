#include "app/EntranceRow.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "app/FeatureButton.h"
#include "app/IGameMainPanel.h"
#include "engine/Application.h"
#include "framework/ScreenOpeners.h"

namespace vessa {

static constexpr float placeWidth = 120;

static PerRun<std::map<GameMainPanelType, Ref<EntranceRow>>> rows;

EntranceRow* EntranceRow::GetShown()
{
  EntranceRow* const row = (*rows)[ScreenOpeners::GetSelectedTab()].Get();
  return row && row->IsActive() ? row : nullptr;
}

void EntranceRow::OnCreated()
{
  Subscribe(UIBridge::onFeaturePlacesChanged, &EntranceRow::Refresh);
}

void EntranceRow::OnEnabled()
{
  Refresh();
}

void EntranceRow::Refresh()
{
  const IGameMainPanel* const panel = GetObject().GetAbove<IGameMainPanel>();
  if (!panel)
    return;
  const GameMainPanelType tab = panel->GetGameMainPanelType();
  (*rows)[tab] = this;
  std::vector<const FeaturePlace*> shown;
  for (const Entrance& entrance : Entrances::GetAll()) {
    if (std::ranges::count(entrance.tabs, tab) && entrance.CanShow())
      shown.push_back(&entrance);
  }
  std::ranges::reverse(shown);
  FeatureButton::ShowAll(*m_places, shown);
  FitPlaces();
}

void EntranceRow::OnLateFrame()
{
  if (m_view->GetObject().HasMovedSince(m_seenView))
    FitPlaces();
}

// Where not all fit, they narrow until the last one looks out by half: so one sees that there are more.
void EntranceRow::FitPlaces()
{
  const auto& places = m_places->GetChildren();
  const float room = m_view->GetObject().GetRect().width;
  const bool fits = placeWidth * float(places.size()) <= room;
  const float width = fits ? placeWidth : room / (std::ceil(room / placeWidth - 0.5f) + 0.5f);
  for (const auto& place : places)
    place->SetWidth(width);
}

SceneObject* EntranceRow::Find(const std::string& templateName)
{
  const auto& places = m_places->GetChildren();
  const auto found = std::ranges::find(places, templateName, [](const auto& place) { return place->name; });
  if (found == places.end())
    return nullptr;
  if (m_view->CanMove()) {
    m_view->StopMovement();
    m_view->SetNormalizedPosition({float(found - places.begin()) / float(places.size() - 1), 0});
  }
  return found->get();
}

}  // namespace vessa
