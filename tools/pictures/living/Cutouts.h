#pragma once

#include <vector>

#include "pictures/PictureMaker.h"
#include "pictures/living/Groups.h"

namespace pictures {

// An image of a piece of an animated picture, or of its background. As in a picture file, colours and lines
// are stored separately.
struct Cutout {
  std::string name;
  // Position in the picture in pixels, from its lower left corner. Can extend beyond the edges. The corners
  // are multiples of `step`, so that the mip levels of the piece match those of the picture.
  engine::RectInt box;
  engine::Pixels colours;  // premultiplied with alpha
  LineMap lines;

  static constexpr int step = 8;
};

// Draws the pieces of an animated picture completely, even where other pieces hide them. Inside the visible
// part of a piece, its lines are exactly those of the still picture.
class CutoutMaker {
public:
  CutoutMaker(const MovingDrawing& drawing, const Picture& picture);

  // Returns the images of the pieces with these numbers, by number. All other pieces and empty ones have an
  // empty box.
  std::vector<Cutout> MakePieces(const std::set<int>& numbers) const;
  // Draws the background, which consists of the given pieces. CutPlate() then returns the part of the
  // background within a box.
  void DrawPlate(const std::set<int>& pieces);
  Cutout CutPlate(engine::RectInt box) const;
  // Returns the part of the line along the picture's edge within a box. That line is drawn above all pieces.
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
  const int m_size;    // width of the picture in pixels
  const int m_margin;  // width of the margin around the picture in pixels
  // for each pixel, the piece that is visible in it and all around it; -1 if there are several
  Grid<std::int16_t> m_seen;
  Layer m_plate;
  std::set<int> m_plateOf;
};

}  // namespace pictures
