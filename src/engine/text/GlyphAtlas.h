#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/Math.h"
#include "engine/drawing/Texture.h"

namespace engine {

class FontFace;

// Texture with the glyphs of all texts, each drawn at the sizes in which it is shown.
class GlyphAtlas {
public:
  static GlyphAtlas& Get();

  // Identifies the image of a glyph.
  struct Key {
    const FontFace* face;
    std::uint32_t glyph;
    float size;   // font size in pixels per em
    float shift;  // how far the glyph is shifted to the right, as a share of a pixel
    bool isSlanted;
    bool operator==(const Key&) const = default;
  };
  // Place of a glyph in the texture, with a transparent border of one pixel.
  struct Image {
    Rect uv;
    Vec2 offset;  // from the pen position to the lower left corner, in pixels
    Vec2 size;
  };
  const Image& Find(const Key& key);

  const std::shared_ptr<Texture>& GetTexture() const { return m_texture; }
  // Empties a full atlas, which would leave out new glyphs. Returns true if the atlas was emptied: all meshes
  // with glyphs must then be made again, and GetVersion() returns another number.
  static bool MakeRoom();
  static unsigned GetVersion();

  GlyphAtlas();

private:
  struct Hash {
    std::size_t operator()(const Key& key) const;
  };
  // A row of glyphs of about the same height.
  struct Shelf {
    int y, height, end;
  };
  Image Draw(const Key& key);
  Vec2Int Place(Vec2Int size);

  std::shared_ptr<Texture> m_texture;
  std::unordered_map<Key, Image, Hash> m_images;
  std::vector<Shelf> m_shelves;
  int m_top = 0;
  bool m_isFull = false;
};

}  // namespace engine
