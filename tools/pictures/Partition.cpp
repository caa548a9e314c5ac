#include "pictures/Partition.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>

namespace pictures {

namespace {

struct Claim {
  int x, y;
  std::uint16_t part;
};

// Spreads parts over the pixels beside them, in rings of equal distance.
class Spreading {
public:
  explicit Spreading(Partition& partition) : m_map(partition.map), m_parts(partition.parts)
  {
    for (const Part& part : m_parts)
      m_isGone.push_back(part.kind == Part::Kind::Gone);
  }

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
  bool IsGone(std::uint16_t part) const { return m_isGone[part]; }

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
  std::vector<std::uint8_t> m_isGone;  // by part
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
  if (!std::ranges::is_sorted(joined) || std::ranges::adjacent_find(joined) != joined.end())  // some have joined
    for (std::uint16_t& part : partition.map.cells)
      part = joined[part];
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
