#pragma once

#include <vector>

#include "engine/animation/MeshRenderer.h"
#include "engine/text/Font.h"
#include "framework/Engine.h"
#include "paint/PictureSide.h"
#include "paintview/NumberHintEffect.h"

namespace vessa {

struct HighlightRoomGroupChangedArgs;
struct PaintRoomArgs;

// Draws the numbers on unpainted rooms (regions of the picture). All numbers are in one mesh, sorted by
// colour. Each vertex stores the zoom at which its number becomes visible, so the mesh doesn't change when
// the player zooms.
class NumberController : public Component, public INumberController {
public:
  void OnCreated() override;
  void RefreshData(const std::vector<AreaGroupData>& groups, const PaintTextureData& data) override;
  void Show() override;
  void Hide() override;
  void HideAll() override;
  void PlayHintEffect(int roomID) override;

private:
  struct Label {
    int roomID = 0;
    int groupID = 0;
    int gridCount = 0;
    Vec2 place;
    float size = 0;       // scale of the digits
    float threshold = 0;  // fraction of the zoom range at which the number appears; 0: always visible
    int firstVertex = 0, vertexCount = 0;
  };
  static constexpr float hidden = 2;  // threshold of numbers that never appear

  void OnPaintRoom(const PaintRoomArgs& args);
  void OnHighlightChanged(const HighlightRoomGroupChangedArgs& args);
  Label* FindLabel(int roomID);  // null if the room has no number or is painted
  void SetThresholds(bool isWidePicture);
  void TakeDigits();
  void MakeMesh();
  void AddDigits(Label& label);
  void SetThreshold(const Label& label, float threshold);
  void ShowGroup(int groupID, bool always);

  Ref<MeshRenderer> m_renderer;
  Ref<NumberHintEffect> m_hintEffect;
  std::shared_ptr<Mesh> m_mesh;
  // digits that a background thread draws; invalid after TakeDigits()
  std::future<Font::FieldAtlas> m_drawnDigits;
  Font::FieldAtlas m_digits;
  std::vector<Label> m_labels;  // labels sorted by colour
  int m_highlightedGroup = -1;

  REFLECT_FIELDS(NumberController, m_renderer, m_hintEffect)
};

}  // namespace vessa
