#pragma once

#include <string>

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
  void FitPlaces();

  Ref<ScrollArea> m_view;
  Ref<SceneObject> m_places;
  unsigned m_seenView = 0;

  REFLECT_FIELDS(EntranceRow, m_view, m_places)
};

}  // namespace vessa
