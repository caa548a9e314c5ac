#pragma once

#include <vector>

#include "pictures/PictureMaker.h"
#include "pictures/living/Groups.h"

namespace pictures {

// A piece of a living picture. Colours and lines are kept apart, as in a picture.
struct Cutout {
  std::string name;
  // In pixels of the picture, from its lower left corner; it can reach beyond the edges. Corners lie on
  // multiples of `step`, so that smaller levels of the texture have the same pixels as those of the picture.
  engine::RectInt box;
  engine::Pixels colours;  // premultiplied
  LineMap lines;

  static constexpr int step = 8;
};

// Draws the pieces of a drawing, whole, also where others hide them. What can be seen of them in the still
// picture has the very same lines there.
class CutoutMaker {
public:
  CutoutMaker(const MovingDrawing& drawing, const Picture& picture);

  // Each by its number; pieces in which nothing is drawn have an empty box.
  std::vector<Cutout> MakePieces(const std::set<int>& numbers) const;
  // The picture without what moves, within this box.
  void DrawPlate(const std::set<int>& pieces);
  Cutout CutPlate(engine::RectInt box) const;
  // The line along the picture's edge, which lies above all.
  Cutout CutFrame(engine::RectInt box) const;

private:
  struct Layer {
    engine::Pixels colours;
    LineMap lines;
  };
  Layer Draw(const std::set<int>& pieces) const;
  engine::RectInt FindBox(int piece) const;
  Cutout Cut(const Layer& layer, engine::RectInt box, const std::set<int>& pieces) const;

  const MovingDrawing& m_drawing;
  const Picture& m_picture;
  const int m_size;           // of the picture, in pixels
  const int m_margin;         // around it
  Grid<std::int16_t> m_seen;  // the piece that is seen here and all around; -1: several
  Layer m_plate;
  std::set<int> m_plateOf;
};

}  // namespace pictures
