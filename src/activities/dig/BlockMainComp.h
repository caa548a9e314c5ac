#pragma once

#include <string>
#include <vector>

#include "activities/dig/BlockItem.h"
#include "activities/dig/DigGame.h"
#include "engine/widgets/Image.h"

namespace vessa::dig {

// A board in the middle of its place, as large as that allows: ui/DigBoard. Below its blocks lie the things.
class BlockMainComp : public Component {
public:
  void Show(const DigGame& game, const DigBoard& board);
  void Greet();  // its blocks hop, one after the other
  void Break(MyVector2Int cell, std::function<void()> onGone);
  SceneObject* FindThing(int index) const;  // its picture; null: it has been found before
  Event<MyVector2Int> onTouch;

private:
  void Clear();
  void AddBlock(MyVector2Int cell);
  void AddRest(MyVector2Int cell);
  void AddThing(const DigGame& game, const DigThing& thing);
  SceneObject& AddPicture(SceneObject& layer, MyVector2Int cell, const std::string& sprite) const;
  void PlaceAt(SceneObject& object, MyVector2Int cell, MyVector2Int size = {1, 1}) const;
  void OnTouchBlock(const MyVector2Int& cell) { onTouch.Raise(cell); }

  std::string m_art;  // the atlas and the figure of this game
  Ref<SceneObject> m_board, m_rests, m_shadows, m_things, m_blocks, m_eft;
  Ref<Image> m_frame, m_pit, m_ground;
  float m_cellSize = 0;
  std::vector<DigThing> m_config;            // the things
  std::vector<Ref<SceneObject>> m_pictures;  // theirs

  REFLECT_FIELDS(BlockMainComp, m_art, m_board, m_rests, m_shadows, m_things, m_blocks, m_eft, m_frame, m_pit,
                 m_ground)
};

}  // namespace vessa::dig
