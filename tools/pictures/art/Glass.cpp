/*
 * Cuts the canvas into cells around random centres by trimming the whole canvas once against each
 * other centre. Four rounds move every centre to the middle of its cell, which evens out the
 * sizes, and a last round draws without moving anything, so neighbouring edges meet.
 */
#include "pictures/art/Glass.h"

namespace pictures {

using Pane = std::vector<Vec2>;

static float Dot(Vec2 a, Vec2 b)
{
  return a.x * b.x + a.y * b.y;
}

// Returns the part of a pane that lies nearer to `centre` than to `other`.
static Pane CutBetween(const Pane& pane, Vec2 centre, Vec2 other)
{
  const Vec2 middle = (centre + other) * 0.5f, towards = other - centre;
  Pane result;
  for (std::size_t i = 0; i < pane.size(); i++) {
    const Vec2 from = pane[i], to = pane[(i + 1) % pane.size()];
    // Negative values lie on the side of centre. With a = -3 and b = 1 the edge is cut at -3 / -4
    // = 0.75 of its length.
    const float a = Dot(from - middle, towards), b = Dot(to - middle, towards);
    if (a <= 0)
      result.push_back(from);
    if ((a < 0) != (b < 0) && a != b)
      result.push_back(from + (to - from) * (a / (a - b)));
  }
  return result;
}

static Vec2 CentreOf(const Pane& pane)
{
  float area = 0;
  Vec2 sum;
  for (std::size_t i = 0; i < pane.size(); i++) {
    const Vec2 a = pane[i], b = pane[(i + 1) % pane.size()];
    const float cross = a.x * b.y - b.x * a.y;
    area += cross;
    sum += (a + b) * cross;
  }
  // area holds twice the signed area, so the usual division by six areas becomes three; the sign
  // cancels, whichever way the corners run.
  return sum / (3 * area);
}

void DrawGlass(Canvas& canvas, int panes, Random& random, const std::function<Colour(Vec2)>& colourAt)
{
  constexpr int relaxations = 4;
  const float right = canvas.GetWidth(), bottom = canvas.GetHeight();
  std::vector<Vec2> centres(panes);
  for (Vec2& centre : centres)
    centre = {random.Range(0, right), random.Range(0, bottom)};
  for (int round = 0; round <= relaxations; round++)
    for (std::size_t i = 0; i < centres.size(); i++) {
      Pane pane{{0, 0}, {right, 0}, {right, bottom}, {0, bottom}};
      for (std::size_t j = 0; j < centres.size(); j++)
        if (j != i)
          pane = CutBetween(pane, centres[i], centres[j]);
      if (round < relaxations) {
        centres[i] = CentreOf(pane);
        continue;
      }
      Path path;
      path.Move(pane[0]);
      for (std::size_t corner = 1; corner < pane.size(); corner++)
        path.Line(pane[corner]);
      canvas.Draw(path.Close(), colourAt(centres[i]));
    }
}

}  // namespace pictures
