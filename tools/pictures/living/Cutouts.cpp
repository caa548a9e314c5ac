#include "pictures/living/Cutouts.h"

#include <algorithm>

#include "pictures/Division.h"

namespace pictures {

using engine::RectInt;

namespace {

// Width in pixels of the zone around a piece's border in which the piece gets a line of its own. The
// picture's line there belongs to whatever piece is on top.
constexpr int reach = 6;

// Keeps the value of a cell if all cells within `reach` have the same value, and stores -1 otherwise.
Grid<std::int16_t> KeepInner(const Grid<std::int16_t>& values)
{
  Grid<std::int16_t> rows(values.width, values.height, -1), all = rows;
  const auto pass = [](int length, auto from, auto to) {
    int same = 0;  // number of equal cells in a row, up to the present one
    for (int i = 0; i < length + reach; ++i) {
      const int at = std::min(i, length - 1);
      same = i > 0 && from(at) == from(std::min(i - 1, length - 1)) ? same + 1 : 1;
      if (i >= reach && same > std::min(2 * reach, i))
        to(i - reach, from(at));
    }
  };
  for (int y = 0; y < values.height; ++y)
    pass(
        values.width, [&](int x) { return values.At(x, y); },
        [&](int x, std::int16_t value) { rows.At(x, y) = value; });
  for (int x = 0; x < values.width; ++x)
    pass(
        values.height, [&](int y) { return rows.At(x, y); },
        [&](int y, std::int16_t value) { all.At(x, y) = value; });
  return all;
}

RectInt AlignOutwards(RectInt box)
{
  constexpr int step = Cutout::step;
  const auto down = [](int value) {
    return value >= 0 ? value / step * step : -((step - 1 - value) / step * step);
  };
  const int x = down(box.x), y = down(box.y);
  return {x, y, -down(-(box.x + box.width)) - x, -down(-(box.y + box.height)) - y};
}

// Computes the alpha of a drawing that was drawn once on white and once on black. The more transparent a
// pixel is, the more its two colours differ.
engine::Pixels FindAlpha(const engine::Pixels& onWhite, engine::Pixels onBlack)
{
  for (std::size_t i = 0; i < onBlack.bytes.size(); i += 4) {
    int through = 0;
    for (int channel = 0; channel < 3; ++channel)
      through = std::max(through, onWhite.bytes[i + channel] - onBlack.bytes[i + channel]);
    onBlack.bytes[i + 3] = std::uint8_t(255 - through);
  }
  return onBlack;
}

bool Touch(const RectInt& one, const RectInt& other)
{
  return !one.Intersection(other).IsEmpty();
}

}  // namespace

CutoutMaker::CutoutMaker(const MovingDrawing& drawing, const Picture& picture)
    : m_drawing(drawing),
      m_picture(picture),
      m_size(picture.layout.lines.width),
      m_margin(int(m_size * MovingDrawing::margin))
{
  const auto marks = Drawing(drawing.MarkPieces()).DrawFlat(m_size, m_size);
  Grid<std::int16_t> seen(m_size, m_size);
  std::ranges::transform(marks.cells, seen.cells.begin(),
                         [](std::uint32_t mark) { return std::int16_t(MovingDrawing::ReadMark(mark)); });
  m_seen = KeepInner(seen);
}

// Draws the given pieces, including the margin around the picture.
auto CutoutMaker::Draw(const std::set<int>& pieces) const -> Layer
{
  const Drawing art(m_drawing.Cut(pieces));
  const int size = m_size + 2 * m_margin;
  std::vector<LostShape> lost;
  const auto drawOn = [&](const char* background) {
    return Drawing(m_drawing.Cut(pieces, background)).DrawSmooth(size, size);
  };
  return {FindAlpha(drawOn("#fff"), drawOn("#000")), DrawLines(DividePicture(art, size, size, false, lost))};
}

RectInt CutoutMaker::FindBox(int piece) const
{
  constexpr int coarse = 8;
  const int size = (m_size + 2 * m_margin) / coarse;
  const engine::Pixels small = Drawing(m_drawing.Cut({piece}, "#fff")).DrawSmooth(size, size);
  const engine::Pixels other = Drawing(m_drawing.Cut({piece}, "#000")).DrawSmooth(size, size);
  RectInt box;
  for (int y = 0; y < size; ++y)
    for (int x = 0; x < size; ++x)
      if (small.At(x, y)[1] - other.At(x, y)[1] < 254)
        box = box.Union({x * coarse - m_margin, y * coarse - m_margin, coarse, coarse});
  constexpr int lines = 16;  // space for the lines and an empty edge, in pixels
  return box.IsEmpty()
             ? box
             : AlignOutwards({box.x - lines, box.y - lines, box.width + 2 * lines, box.height + 2 * lines});
}

Cutout CutoutMaker::Cut(const Layer& layer, RectInt box, const std::set<int>& pieces) const
{
  Cutout cutout{
      .box = box, .colours = engine::Pixels(box.width, box.height), .lines = {box.width, box.height}};
  const int size = m_size + 2 * m_margin;
  for (int y = 0; y < box.height; ++y)
    for (int x = 0; x < box.width; ++x) {
      const int px = box.x + x, py = box.y + y;
      const int lx = std::clamp(px + m_margin, 0, size - 1), ly = std::clamp(py + m_margin, 0, size - 1);
      std::copy_n(layer.colours.At(lx, ly), 4, cutout.colours.At(x, y));
      const bool isSeen = m_seen.Contains(px, py) && pieces.contains(m_seen.At(px, py));
      cutout.lines.At(x, y) = isSeen ? m_picture.layout.lines.At(px, py) : layer.lines.At(lx, ly);
    }
  return cutout;
}

std::vector<Cutout> CutoutMaker::MakePieces(const std::set<int>& numbers) const
{
  std::vector<Cutout> cutouts(m_drawing.CountPieces());
  std::vector<std::set<int>> rounds;  // sets of pieces that are far enough apart to be drawn at the same time
  for (const int number : numbers) {
    cutouts[number].box = FindBox(number);
    if (cutouts[number].box.IsEmpty())
      continue;
    const auto isFree = [&](const std::set<int>& round) {
      return std::ranges::none_of(round,
                                  [&](int other) { return Touch(cutouts[number].box, cutouts[other].box); });
    };
    const auto round = std::ranges::find_if(rounds, isFree);
    (round == rounds.end() ? rounds.emplace_back() : *round).insert(number);
  }
  for (const std::set<int>& round : rounds) {
    const Layer layer = Draw(round);
    for (const int number : round)
      cutouts[number] = Cut(layer, cutouts[number].box, {number});
  }
  return cutouts;
}

void CutoutMaker::DrawPlate(const std::set<int>& pieces)
{
  m_plateOf = pieces;
  m_plate = Draw(pieces);
}

Cutout CutoutMaker::CutPlate(RectInt box) const
{
  return Cut(m_plate, AlignOutwards(box), m_plateOf);
}

Cutout CutoutMaker::CutFrame(RectInt box) const
{
  box = AlignOutwards(box);
  Cutout frame{
      .box = box, .colours = engine::Pixels(box.width, box.height), .lines = {box.width, box.height}};
  for (int y = 0; y < box.height; ++y)
    for (int x = 0; x < box.width; ++x) {
      const int px = box.x + x, py = box.y + y;
      const int inside = std::min({px, py, m_size - 1 - px, m_size - 1 - py});
      frame.lines.At(x, y) = std::uint8_t(255 * std::clamp(lineWidth - inside, 0.f, 1.f));
    }
  return frame;
}

}  // namespace pictures
