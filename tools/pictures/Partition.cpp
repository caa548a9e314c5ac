#include "pictures/Partition.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>

namespace pictures {

namespace {

// A pixel that a part takes over from a removed part.
struct Claim {
  std::uint16_t x, y, part;
};

// Gives the pixels of removed parts to the surrounding parts, which grow by one pixel at a time.
class Spreading {
public:
  explicit Spreading(Partition& partition) : m_map(partition.map)
  {
    for (const Part& part : partition.parts)
      m_keptFrom.push_back(part.kind == Part::Kind::Gone ? part.splitFrom : everybody);
  }

  void Run()
  {
    for (const Claim& claim : ClaimBorders())
      Take(claim);
    // Growing in four directions and in eight by turns keeps the shapes nearly round.
    std::vector<Claim> ring;
    for (bool alsoSlanting = false; !m_taken.empty(); alsoSlanting = !alsoSlanting) {
      ring.swap(m_taken);
      m_taken.clear();
      for (const Claim& claim : ring)
        TakeAround(claim, alsoSlanting);
    }
  }

private:
  static constexpr std::uint16_t everybody = 0xFFFF;

  bool IsGone(std::uint16_t part) const { return m_keptFrom[part] != everybody; }

  void Take(const Claim& claim)
  {
    std::uint16_t& cell = m_map.At(claim.x, claim.y);
    const std::uint16_t keptFrom = m_keptFrom[cell];
    if (keptFrom == everybody || keptFrom == claim.part)
      return;
    cell = claim.part;
    m_taken.push_back(claim);
  }

  std::vector<Claim> ClaimBorders() const
  {
    std::vector<Claim> claims;
    std::vector<std::uint8_t> marks(m_map.width);
    for (int y = 0; y < m_map.height; y++) {
      const std::uint16_t* row = m_map.Row(y);
      MarkBorders(row, m_map.Row(std::min(y + 1, m_map.height - 1)), m_map.width, marks.data());
      const std::uint16_t* below = m_map.Row(std::max(y - 1, 0));
      for (int x = 1; x < m_map.width; x++)
        marks[x] |= (row[x] != row[x - 1]) | (row[x] != below[x]);
      marks[0] |= row[0] != below[0];
      ForEachMark(marks.data(), m_map.width, [&](int x) {
        if (!IsGone(row[x]))
          return;
        for (const auto& [dx, dy] : {std::pair{-1, 0}, {1, 0}, {0, -1}, {0, 1}})
          if (m_map.Contains(x + dx, y + dy) && !IsGone(m_map.At(x + dx, y + dy)))
            claims.push_back({std::uint16_t(x), std::uint16_t(y), m_map.At(x + dx, y + dy)});
      });
    }
    return claims;
  }

  void TakeAround(const Claim& from, bool alsoSlanting)
  {
    const int bottom = std::max(from.y - 1, 0), top = std::min(from.y + 1, m_map.height - 1);
    for (int y = bottom; y <= top; y++) {
      const int aside = alsoSlanting || y == from.y ? 1 : 0;
      const int left = std::max(from.x - aside, 0), right = std::min(from.x + aside, m_map.width - 1);
      for (int x = left; x <= right; x++)
        Take({std::uint16_t(x), std::uint16_t(y), from.part});
    }
  }

  AreaMap& m_map;
  // for each part, the part that must not take its pixels, or `everybody` if no part may
  std::vector<std::uint16_t> m_keptFrom;
  std::vector<Claim> m_taken;
};

}  // namespace

namespace {

// Border lengths of a removed part, in pixels: all of its borders, and those with each neighbour.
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
    if (!isGone[part])
      return;
    Borders& border = borders[part];
    border.whole++;
    if (!isGone[neighbour] && neighbour != noArea && partition.parts[part].splitFrom != neighbour)
      border.shares[neighbour]++;
  };
  ForEachBorder(partition.map, [&](std::uint16_t one, std::uint16_t other) {
    meet(one, other);
    meet(other, one);
  });
  return borders;
}

// Merges each removed part into a neighbour with which it shares much of its border; similar colours are
// preferred. All other lines stay as they were drawn. Parts without such a neighbour aren't merged.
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
  // Changes the map only if a part was merged.
  if (!std::ranges::is_sorted(joined) || std::ranges::adjacent_find(joined) != joined.end())
    Replace(partition.map, joined);
}

void Partition::GiveAwayGone()
{
  JoinMainNeighbours(*this);
  SpreadOverGone();
}

void Partition::SpreadOverGone()
{
  Spreading(*this).Run();
}

}  // namespace pictures
