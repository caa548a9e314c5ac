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

// The numbers on the unpainted rooms. All of them are one mesh, sorted by colour; each corner carries the
// zoom from which its number shows, so zooming changes nothing here.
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
    float size = 0;       // its scale
    float threshold = 0;  // share of the zoom from which it shows; 0: always
    int firstVertex = 0, vertexCount = 0;
  };
  static constexpr float hidden = 2;  // no zoom reaches it

  void OnPaintRoom(const PaintRoomArgs& args);
  void OnHighlightChanged(const HighlightRoomGroupChangedArgs& args);
  Label* FindLabel(int roomID);  // null: there is none, or the room is painted
  void SetThresholds(bool isWidePicture);
  void TakeDigits();
  void MakeMesh();
  void AddDigits(Label& label);
  void SetThreshold(const Label& label, float threshold);
  void ShowGroup(int groupID, bool always);

  Ref<MeshRenderer> m_renderer;
  Ref<NumberHintEffect> m_hintEffect;
  std::shared_ptr<Mesh> m_mesh;
  std::future<Font::FieldAtlas> m_drawnDigits;  // until they are first needed
  Font::FieldAtlas m_digits;
  std::vector<Label> m_labels;  // by colour
  int m_highlightedGroup = -1;

  REFLECT_FIELDS(NumberController, m_renderer, m_hintEffect)
};

}  // namespace vessa
