#pragma once

#include <string>
#include <vector>

#include "activities/dig/BlockItem.h"
#include "activities/dig/DigGame.h"
#include "engine/widgets/Image.h"

namespace vessa::dig {

// Shows a DigBoard centred and as large as possible, with the hidden things below its blocks. Template:
// ui/DigBoard.
class BlockMainComp : public Component {
public:
  void Show(const DigGame& game, const DigBoard& board);
  void Greet();  // Lets the blocks hop one after the other.
  void Break(MyVector2Int cell, std::function<void()> onGone);
  // Returns the picture of a thing, by its index in DigBoard::things. Null if the thing was already found
  // when Show() was called.
  SceneObject* FindThing(int index) const;
  Event<MyVector2Int> onTouch;

private:
  void Clear();
  void AddBlock(MyVector2Int cell);
  void AddRest(MyVector2Int cell);
  void AddThing(const DigGame& game, const DigThing& thing);
  SceneObject& AddPicture(SceneObject& layer, MyVector2Int cell, const std::string& sprite) const;
  void PlaceAt(SceneObject& object, MyVector2Int cell, MyVector2Int size = {1, 1}) const;
  void OnTouchBlock(const MyVector2Int& cell) { onTouch.Raise(cell); }

  std::string m_art;  // name of the game's atlas and of its block animation
  Ref<SceneObject> m_board, m_rests, m_shadows, m_things, m_blocks, m_eft;
  Ref<Image> m_frame, m_pit, m_ground;
  float m_cellSize = 0;
  std::vector<DigThing> m_config;  // things hidden on the board
  // pictures of the things, in the order of m_config; null for things that were found before Show()
  std::vector<Ref<SceneObject>> m_pictures;

  REFLECT_FIELDS(BlockMainComp, m_art, m_board, m_rests, m_shadows, m_things, m_blocks, m_eft, m_frame, m_pit,
                 m_ground)
};

}  // namespace vessa::dig
