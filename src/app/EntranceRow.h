#pragma once

#include <string>
#include <vector>

#include "app/FeatureButton.h"
#include "engine/widgets/ScrollArea.h"

namespace vessa {

// The row of entrances (small buttons that open events and other features) between a tab's title and the
// settings button. If there are many entrances, they show less text. If they still don't fit, the row can be
// scrolled sideways.
class EntranceRow : public Component {
public:
  static EntranceRow* GetShown();  // row of the visible tab, or null

  // Scrolls to the entrance with this template and returns it, or null if it isn't in the row.
  SceneObject* Find(const std::string& templateName);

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
  Ref<SceneObject> m_edge;  // fades out an entrance that is cut off at the edge
  Ref<EntranceButton> m_settingsBtn;
  std::vector<float> m_fitted;  // wanted width of each entrance, followed by the available width
  EntranceLook m_look{};

  REFLECT_FIELDS(EntranceRow, m_view, m_places, m_edge, m_settingsBtn)
};

}  // namespace vessa
