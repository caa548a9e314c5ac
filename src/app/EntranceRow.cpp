#include "app/EntranceRow.h"

#include <algorithm>
#include <map>
#include <numeric>

#include "app/IGameMainPanel.h"
#include "engine/base/PerRun.h"
#include "engine/scene/InPlane.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"

namespace vessa {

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
  m_fitted.clear();
  Fit();
}

void EntranceRow::OnLateFrame()
{
  Fit();
  FadeEdge();
}

// Fades the captions of entrances that are only partly visible. Their icons are enough to show that the row
// can be scrolled, and half a caption would run into the elements beside the row.
void EntranceRow::FadeEdge()
{
  constexpr float fadedAt = 30;
  const Matrix toView = m_view->GetObject().GetToWorld().Inverse();
  const Rect view = m_view->GetObject().GetRect();
  bool isCut = false;
  for (const auto& place : m_places->GetChildren()) {
    const Rect box = BoxAround(toView * place->GetToWorld(), place->GetRect());
    isCut |= box.x < view.x - 1;
    const float outside = std::max(view.x - box.x, box.Max().x - view.Max().x);
    if (auto* const button = place->Get<EntranceButton>())
      button->FadeCaption(std::clamp(1 - outside / fadedAt, 0.0f, 1.0f));
  }
  m_edge->SetActive(isCut);
}

void EntranceRow::Fit()
{
  const float room = m_view->GetObject().GetRect().width;
  std::vector<float> widths;
  for (const EntranceLook look : {EntranceLook::Full, EntranceLook::Short, EntranceLook::Small}) {
    m_look = look;
    widths = GetWantedWidths(look);
    if (std::accumulate(widths.begin(), widths.end(), 0.0f) <= room)
      break;
  }
  widths.push_back(room);
  if (std::exchange(m_fitted, widths) != widths)
    PlaceAll();
}

std::vector<float> EntranceRow::GetWantedWidths(EntranceLook look) const
{
  std::vector<float> widths;
  for (const auto& place : m_places->GetChildren()) {
    const auto* const button = place->Get<EntranceButton>();
    widths.push_back(button ? button->GetWantedWidth(look) : EntranceButton::leastWidth);
  }
  return widths;
}

// Returns the visible width of an entrance that is cut off at the edge of the row: its icon is visible, but
// not its caption.
static float GetCutWidth(float width)
{
  constexpr float halfIcon = 26;
  return width / 2 + halfIcon;
}

// Aligns the entrances to the right. If not all of them fit, they are widened until one is cut beside its
// icon, which shows that the row can be scrolled.
void EntranceRow::PlaceAll()
{
  const auto& places = m_places->GetChildren();
  const float room = m_fitted.back();
  int last = int(places.size()) - 1;
  float seen = 0;
  while (last >= 0 && seen + m_fitted[last] <= room)
    seen += m_fitted[last--];
  if (last >= 0 && seen + GetCutWidth(m_fitted[last]) > room && seen > 0)
    seen -= m_fitted[++last];
  const float stretch = last >= 0                       ? room / (seen + GetCutWidth(m_fitted[last]))
                        : m_look == EntranceLook::Small ? room / seen
                                                        : 1;
  for (int i = 0; i < int(places.size()); ++i) {
    places[i]->SetWidth(m_fitted[i] * stretch);
    if (auto* const button = places[i]->Get<EntranceButton>())
      button->SetLook(m_look);
  }
  m_settingsBtn->SetLook(m_look);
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
