#pragma once

#include <memory>
#include <string>
#include <vector>

#include "activities/easter/EasterRecords.h"

// Decorations for the eggs of the Easter event, as in the table eggDecorations.json of its package. Saved
// eggs refer to a decoration by its index in the table.
namespace vessa {

// A set of colours for an egg.
struct EggColor {
  Color shell, patch;     // patch: area behind the face
  Color first, second;    // first and second colour of the patterns on the egg
  Color dip{0, 0, 0, 0};  // colour of the part that was dipped a second time; transparent: none
  bool video = false;     // true: the decoration must be unlocked with a video
};
REFLECT(EggColor, shell, patch, first, second, dip, video)

struct EggSticker {
  std::string sprite;
  Vec2 size;
  std::vector<Vec2> outline;  // touch area, as points relative to the sticker's centre
  bool video = false;
};
REFLECT(EggSticker, sprite, size, outline, video)

struct EggFace {
  std::string sprite;
  bool video = false;
};
REFLECT(EggFace, sprite, video)

// A pattern for the shell. Its two parts have different colours.
struct EggPattern {
  std::string first, second;  // sprites of the two parts, tinted with EggColor::first and EggColor::second
  bool video = false;
};
REFLECT(EggPattern, first, second, video)

// Content of eggDecorations.json: everything with which the player can decorate an egg.
struct EggDecorations {
  EggColor uncoloured;
  std::vector<EggColor> colors;
  std::vector<EggSticker> stickers;
  std::vector<EggFace> faces;
  std::vector<EggPattern> patterns;

  // Returns the table. It stays cached as long as a caller holds it. The lists are empty if the package isn't
  // loaded.
  static std::shared_ptr<const EggDecorations> Load();
  const EggColor& GetColor(int index) const;  // returns "uncoloured" if the index is invalid
  int Count(SelectType type) const;
  bool IsBehindVideo(SelectType type, int index) const;
};
REFLECT(EggDecorations, uncoloured, colors, stickers, faces, patterns)

// Returns the decoration with this index, or null if the index is invalid or -1 (nothing chosen).
template <class T>
const T* FindDecoration(const std::vector<T>& list, int index)
{
  return index >= 0 && index < int(list.size()) ? &list[index] : nullptr;
}

}  // namespace vessa
