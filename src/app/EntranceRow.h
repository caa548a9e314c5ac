#pragma once

#include <string>
#include <vector>

#include "app/FeatureButton.h"
#include "engine/widgets/ScrollArea.h"

namespace vessa {

// The entrances of one tab, between its title and the settings. Where they are many, each says less; what
// doesn't fit even then scrolls sideways.
class EntranceRow : public Component {
public:
  static EntranceRow* GetShown();  // on the tab that shows; null: there is none

  SceneObject* Find(const std::string& templateName);  // and brings it into view

  void OnCreated() override;
  void OnEnabled() override;
  void OnLateFrame() override;

private:
  void Refresh();
  std::vector<float> GetWantedWidths(EntranceLook look) const;
  void Fit();
  void PlaceAll();
  void FadeEdge();

  Ref<ScrollArea> m_view;
  Ref<SceneObject> m_places;
  Ref<SceneObject> m_edge;  // fades what lies half in view
  Ref<EntranceButton> m_settingsBtn;
  std::vector<float> m_fitted;  // the widths that the places want, and behind them the room
  EntranceLook m_look{};

  REFLECT_FIELDS(EntranceRow, m_view, m_places, m_edge, m_settingsBtn)
};

}  // namespace vessa
