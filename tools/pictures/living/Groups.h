#pragma once

#include <memory>
#include <pugixml.hpp>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace pictures {

// An SVG group of the class "moves". It contains drawn pieces, and groups that move together with it.
struct MovingGroup {
  struct Item {
    int piece = -1;  // number of a piece, or -1 if the item is a group
    std::unique_ptr<MovingGroup> group;
  };
  std::string id;
  engine::Vec2 pivot;  // centre of rotation, in units of the drawing
  std::vector<Item> items;

  void ListPieces(std::set<int>& pieces) const;
  // Returns this group or one inside it by its id, or null.
  const MovingGroup* Find(const std::string& name) const;
};

// A drawing divided into its moving groups. Neighbouring shapes within a group form a piece. Piece 0 contains
// all shapes outside of the groups.
class MovingDrawing {
public:
  explicit MovingDrawing(const std::string& svg);  // throws BadArt

  static constexpr int still = 0;
  // Width of the drawn area beyond each edge of the picture, as a fraction of the picture's width.
  static constexpr double margin = 0.125;

  float GetSize() const { return m_size; }  // width of the picture in units of the drawing
  int CountPieces() const { return m_pieces; }
  // sorted from back to front
  const std::vector<std::unique_ptr<MovingGroup>>& GetGroups() const { return m_groups; }
  // Returns the outline of an area, or an empty list if the drawing has no such area.
  std::vector<engine::Vec2> GetOutline(const std::string& area) const;

  // Returns an SVG with only these pieces, including the margin. `background` is the colour behind them; null
  // leaves the background transparent.
  std::string Cut(const std::set<int>& pieces, const char* background = nullptr) const;
  // Returns an SVG in which each piece has a colour of its own, without the margin. ReadMark() converts the
  // colour back to the number of the piece.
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
