#include "pictures/Partition.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>

#include "pictures/Distances.h"

namespace pictures {

// Black shapes up to this radius, such as eyes, belong to the line drawing.
constexpr int widestLineRadius = 34;
// What is smaller is no shape, but left over where shapes cross.
constexpr int smallestInsetRadius = 6;

namespace {

struct Claim {
  int x, y;
  std::uint16_t part;
};

// Spreads parts over the pixels beside them, in rings of equal distance.
class Spreading {
public:
  explicit Spreading(Partition& partition) : m_map(partition.map), m_parts(partition.parts) {}

  void Run()
  {
    Begin();
    // Straight steps and then also slanting ones by turns keep the rings nearly round.
    for (bool alsoSlanting = false; !m_claims.empty(); alsoSlanting = !alsoSlanting) {
      std::vector<Claim> claims;
      claims.swap(m_claims);
      for (const Claim& claim : claims)
        if (MayTake(claim)) {
          m_map.At(claim.x, claim.y) = claim.part;
          m_taken.push_back(claim);
        }
      for (const Claim& taken : m_taken)
        ClaimAround(taken, alsoSlanting);
      m_taken.clear();
    }
  }

private:
  bool IsGone(std::uint16_t part) const { return m_parts[part].kind == Part::Kind::Gone; }

  bool MayTake(const Claim& claim) const
  {
    const std::uint16_t present = m_map.At(claim.x, claim.y);
    return IsGone(present) && m_parts[present].splitFrom != claim.part;
  }

  void Begin()
  {
    for (int y = 0; y < m_map.height; y++) {
      const std::uint16_t* row = m_map.Row(y);
      for (int x = 0; x < m_map.width; x++)
        if (IsGone(row[x]))
          ClaimFromNeighbours(x, y);
    }
  }

  void ClaimFromNeighbours(int x, int y)
  {
    for (const auto& [dx, dy] : {std::pair{-1, 0}, {1, 0}, {0, -1}, {0, 1}})
      if (m_map.Contains(x + dx, y + dy) && !IsGone(m_map.At(x + dx, y + dy)))
        m_claims.push_back({x, y, m_map.At(x + dx, y + dy)});
  }

  void ClaimAround(const Claim& from, bool alsoSlanting)
  {
    for (int dy = -1; dy <= 1; dy++)
      for (int dx = -1; dx <= 1; dx++) {
        const Claim claim{from.x + dx, from.y + dy, from.part};
        if ((alsoSlanting || dx == 0 || dy == 0) && m_map.Contains(claim.x, claim.y) && MayTake(claim))
          m_claims.push_back(claim);
      }
  }

  AreaMap& m_map;
  const std::vector<Part>& m_parts;
  std::vector<Claim> m_claims, m_taken;
};

}  // namespace

namespace {

// What a part that is gone has in common with its neighbours.
struct Borders {
  int whole = 0;
  std::map<std::uint16_t, int> shares;
};

}  // namespace

static std::map<std::uint16_t, Borders> MeasureBorders(const Partition& partition)
{
  std::vector<std::uint8_t> isGone(partition.parts.size());
  for (std::size_t i = 1; i < isGone.size(); i++)
    isGone[i] = partition.parts[i].kind == Part::Kind::Gone;
  std::map<std::uint16_t, Borders> borders;
  const auto meet = [&](std::uint16_t part, std::uint16_t neighbour) {
    Borders& border = borders[part];
    border.whole++;
    if (!isGone[neighbour] && neighbour != noArea && partition.parts[part].splitFrom != neighbour)
      border.shares[neighbour]++;
  };
  const AreaMap& map = partition.map;
  for (int y = 0; y + 1 < map.height; y++) {
    const std::uint16_t *row = map.Row(y), *above = map.Row(y + 1);
    for (int x = 0; x + 1 < map.width; x++)
      for (const std::uint16_t other : {row[x + 1], above[x]})
        if (other != row[x]) {
          if (isGone[row[x]])
            meet(row[x], other);
          if (isGone[other])
            meet(other, row[x]);
        }
  }
  return borders;
}

// A part that mostly borders on one neighbour joins it as a whole: so all lines stay as they were drawn.
// Among equals, the one of a like colour is better.
static void JoinMainNeighbours(Partition& partition)
{
  std::vector<std::uint16_t> joined(partition.parts.size());
  std::iota(joined.begin(), joined.end(), 0);
  for (const auto& [part, borders] : MeasureBorders(partition)) {
    const Tone tone = ToneOf(partition.parts[part].colour);
    float best = 0.35f * borders.whole;
    for (const auto& [neighbour, share] : borders.shares) {
      const float difference = Difference(tone, ToneOf(partition.parts[neighbour].colour));
      const float weight = share * (1 + std::exp(-difference / 20));
      if (weight > best) {
        best = weight;
        joined[part] = neighbour;
      }
    }
  }
  for (std::uint16_t& part : partition.map.cells)
    part = joined[part];
}

void Partition::GiveAwayGone()
{
  JoinMainNeighbours(*this);
  Spreading(*this).Run();
}

// The radius of the largest free circle in each part, as far as it matters here.
static std::vector<int> SquaredRadii(const AreaMap& map, std::size_t parts)
{
  Grid<std::uint8_t> borders(map.width / finePerPixel, map.height / finePerPixel);
  for (int y = 0; y < borders.height; y++) {
    const std::uint16_t* row = map.Row(y * finePerPixel);
    const std::uint16_t* above = map.Row(std::min(y + 1, borders.height - 1) * finePerPixel);
    for (int x = 0; x + 1 < borders.width; x++) {
      const int at = x * finePerPixel;
      borders.At(x, y) = row[at] != row[at + finePerPixel] || row[at] != above[at];
    }
  }
  const auto distances = SquaredDistances(borders, widestLineRadius, Outside::Free);
  std::vector<int> radii(parts);
  for (int y = 0; y < borders.height; y++)
    for (int x = 0; x < borders.width; x++) {
      int& radius = radii[map.At(x * finePerPixel, y * finePerPixel)];
      radius = std::max<int>(radius, distances.At(x, y));
    }
  return radii;
}

// For each part its neighbour, if it has only one.
static std::vector<std::uint16_t> OnlyNeighbours(const AreaMap& map, std::size_t parts)
{
  constexpr std::uint16_t several = 0xFFFF;
  std::vector<std::uint16_t> neighbours(parts);
  const auto meet = [&](std::uint16_t part, std::uint16_t other) {
    std::uint16_t& known = neighbours[part];
    known = known == noArea || known == other ? other : several;
  };
  for (int y = 0; y + 1 < map.height; y++) {
    const std::uint16_t *row = map.Row(y), *above = map.Row(y + 1);
    for (int x = 0; x + 1 < map.width; x++)
      for (const std::uint16_t other : {row[x + 1], above[x]})
        if (other != row[x]) {
          meet(row[x], other);
          meet(other, row[x]);
        }
  }
  std::replace(neighbours.begin(), neighbours.end(), several, noArea);
  return neighbours;
}

// Where a part runs between two others in a strip as narrow as a line, both its borders would make one thick
// line. The middle of the strip becomes the border instead. Corners are narrow too, but short.
static void CloseNarrowStrips(Partition& partition)
{
  constexpr int radius = int(finePerPixel * (lineWidth + 2.5f) / 2), reach = radius + 2;
  constexpr int smallestStrip = 6 * radius * radius;
  AreaMap& map = partition.map;
  Grid<std::uint8_t> marks(map.width, map.height);
  for (int y = 0; y + 1 < map.height; y++) {
    const std::uint16_t *row = map.Row(y), *above = map.Row(y + 1);
    std::uint8_t* mark = marks.Row(y);
    for (int x = 0; x + 1 < map.width; x++)
      mark[x] = (row[x] != row[x + 1]) | (row[x] != above[x]);
  }
  const auto fromBorder = SquaredDistances(marks, reach, Outside::Free);
  for (std::size_t i = 0; i < marks.cells.size(); i++)
    marks.cells[i] = fromBorder.cells[i] > radius * radius;
  const auto fromWidePlaces = SquaredDistances(marks, reach, Outside::Free);
  Grid<std::uint32_t> narrow(map.width, map.height);
  for (std::size_t i = 0; i < marks.cells.size(); i++)
    narrow.cells[i] = fromWidePlaces.cells[i] > (radius + 1) * (radius + 1) ? map.cells[i] : 0;

  const Areas strips = FindAreas(narrow, 0);
  std::vector<std::uint16_t> pieces(strips.list.size());
  for (std::size_t i = 1; i < pieces.size(); i++) {
    const Area& strip = strips.list[i];
    const std::uint16_t part = map.At(strip.x, strip.y);
    if (strip.size < smallestStrip || partition.parts[part].kind != Part::Kind::Room)
      continue;
    pieces[i] = std::uint16_t(partition.parts.size());
    partition.parts.push_back({partition.parts[part].colour, Part::Kind::Gone, part});
  }
  for (std::size_t i = 0; i < map.cells.size(); i++)
    if (const std::uint16_t piece = pieces[strips.map.cells[i]])
      map.cells[i] = piece;
  Spreading(partition).Run();
}

static Part::Kind JudgePart(const Part& part, int squaredRadius, int size)
{
  constexpr float roomRadius = smallestRadius + 1 + lineWidth / 2;
  const bool isBlack = part.colour.a > 0 && IsNearBlack(part.colour);
  if (isBlack && squaredRadius < widestLineRadius * widestLineRadius && size > smallestRoom)
    return Part::Kind::Line;
  return squaredRadius < roomRadius * roomRadius ? Part::Kind::Gone : Part::Kind::Room;
}

Partition DividePicture(const Drawing& drawing, int width, int height, bool hasInsets,
                        std::vector<LostShape>& lost)
{
  const auto colours = drawing.DrawFlat(width * finePerPixel, height * finePerPixel);
  Areas areas = FindAreas(colours, Drawing::outline);
  Partition partition{std::move(areas.map), std::vector<Part>(areas.list.size())};
  auto& parts = partition.parts;
  parts[noArea].kind = Part::Kind::Gone;
  for (std::size_t i = 1; i < parts.size(); i++)
    parts[i].colour = ToColour(colours.At(areas.list[i].x, areas.list[i].y));
  partition.GiveAwayGone();

  const std::vector<int> radii = SquaredRadii(partition.map, parts.size());
  const std::vector<std::uint16_t> neighbours = OnlyNeighbours(partition.map, parts.size());
  for (std::size_t i = 1; i < parts.size(); i++)
    parts[i].kind = JudgePart(parts[i], radii[i], areas.list[i].size);
  for (std::size_t i = 1; i < parts.size(); i++) {
    if (parts[i].kind != Part::Kind::Gone || radii[i] < smallestInsetRadius * smallestInsetRadius)
      continue;
    const Part& around = parts[neighbours[i]];
    if (hasInsets && around.kind == Part::Kind::Room && around.colour.a > 0 && parts[i].colour.a > 0) {
      parts[i].kind = Part::Kind::Inset;
    } else {
      const Area& area = areas.list[i];
      lost.push_back({area.x / finePerPixel, area.y / finePerPixel, int(std::sqrt(float(radii[i])))});
    }
  }
  partition.GiveAwayGone();
  CloseNarrowStrips(partition);
  return partition;
}

}  // namespace pictures
