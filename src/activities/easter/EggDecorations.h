#pragma once

#include <memory>
#include <string>
#include <vector>

#include "activities/easter/EasterRecords.h"

// What an egg can be decorated with, as the table of the package lists it. Records know a decoration by its
// place there.
namespace vessa {

struct EggColor {
  Color shell, patch;     // the patch is the room for a face
  Color first, second;    // both inks of the patterns
  Color dip{0, 0, 0, 0};  // of a second bath, where there is one
  bool video = false;     // a video opens it, as below
};
REFLECT(EggColor, shell, patch, first, second, dip, video)

struct EggSticker {
  std::string sprite;
  Vec2 size;
  std::vector<Vec2> outline;  // where a touch hits it, from its middle
  bool video = false;
};
REFLECT(EggSticker, sprite, size, outline, video)

struct EggFace {
  std::string sprite;
  bool video = false;
};
REFLECT(EggFace, sprite, video)

struct EggPattern {
  std::string first, second;  // a sprite for each ink
  bool video = false;
};
REFLECT(EggPattern, first, second, video)

struct EggDecorations {
  EggColor uncoloured;
  std::vector<EggColor> colors;
  std::vector<EggSticker> stickers;
  std::vector<EggFace> faces;
  std::vector<EggPattern> patterns;

  // Kept as long as somebody holds it. Empty lists: the package isn't there.
  static std::shared_ptr<const EggDecorations> Load();
  const EggColor& GetColor(int index) const;  // of an egg without one, if there is no such
  int Count(SelectType type) const;
  bool IsBehindVideo(SelectType type, int index) const;
};
REFLECT(EggDecorations, uncoloured, colors, stickers, faces, patterns)

// Null: there is no such decoration, or none was chosen.
template <class T>
const T* FindDecoration(const std::vector<T>& list, int index)
{
  return index >= 0 && index < int(list.size()) ? &list[index] : nullptr;
}

}  // namespace vessa
