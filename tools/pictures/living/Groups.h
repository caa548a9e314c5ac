#pragma once

#include <memory>
#include <pugixml.hpp>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace pictures {

// A group of the class "moves", and what lies in it: pieces that are drawn, and groups that move with it.
struct MovingGroup {
  struct Item {
    int piece = -1;  // or a group
    std::unique_ptr<MovingGroup> group;
  };
  std::string id;
  engine::Vec2 pivot;  // in units of the drawing
  std::vector<Item> items;

  void ListPieces(std::set<int>& pieces) const;
  const MovingGroup* Find(const std::string& name) const;  // this one, or one inside
};

// A drawing whose moving groups are taken apart. Whatever lies next to one another in the same group is one
// piece; the first piece is all that stands still.
class MovingDrawing {
public:
  explicit MovingDrawing(const std::string& svg);  // throws BadArt

  static constexpr int still = 0;
  // The drawing goes on beyond the picture's edge, as far as this share of its width.
  static constexpr double margin = 0.125;

  float GetSize() const { return m_size; }  // of the whole, in its own units
  int CountPieces() const { return m_pieces; }
  const std::vector<std::unique_ptr<MovingGroup>>& GetGroups() const { return m_groups; }  // from the back
  // The outline of an area; empty: there is none.
  std::vector<engine::Vec2> GetOutline(const std::string& area) const;

  // As an SVG: these pieces alone, with the margin, on a colour if one is given.
  std::string Cut(const std::set<int>& pieces, const char* background = nullptr) const;
  // Each piece in a colour of its own, without the margin.
  std::string MarkPieces() const;
  static int ReadMark(std::uint32_t argb) { return int(argb & 0xffff) - 1; }

private:
  std::unique_ptr<MovingGroup> ReadGroup(pugi::xml_node node);

  pugi::xml_document m_svg;
  float m_size = 0;
  int m_pieces = 1;
  std::vector<std::unique_ptr<MovingGroup>> m_groups;
};

}  // namespace pictures
