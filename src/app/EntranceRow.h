#pragma once

#include <string>
#include <vector>

#include "engine/ScrollArea.h"
#include "framework/Engine.h"

namespace vessa {

// The entrances of one tab, between its title and the settings. What doesn't fit scrolls sideways.
class EntranceRow : public Component {
public:
  static EntranceRow* GetShown();  // on the tab that shows; null: there is none

  SceneObject* Find(const std::string& templateName);  // and brings it into view

  void OnCreated() override;
  void OnEnabled() override;
  void OnLateFrame() override;

private:
  void Refresh();
  std::vector<float> GetWantedWidths(bool withNames) const;
  void Fit();
  void PlaceAll();
  void FadeEdge();

  Ref<ScrollArea> m_view;
  Ref<SceneObject> m_places;
  Ref<SceneObject> m_edge;      // fades what lies half in view
  std::vector<float> m_fitted;  // the widths that the places want, and behind them the room
  bool m_showsNames = false;

  REFLECT_FIELDS(EntranceRow, m_view, m_places, m_edge)
};

}  // namespace vessa
