/*
 * Loads the table of egg decorations and answers questions about its entries by kind and index.
 * Callers share one read-only table, which lives as long as someone holds the pointer from Load().
 * Indexes are checked by FindDecoration(), so an invalid one gives a neutral answer.
 */
#include "activities/easter/EggDecorations.h"

#include "engine/base/Json.h"
#include "engine/drawing/Resources.h"

namespace vessa {

std::shared_ptr<const EggDecorations> EggDecorations::Load()
{
  // Being weak, this pointer doesn't keep the table alive; once the last holder lets go, the next
  // call reads the file again.
  static std::weak_ptr<const EggDecorations> held;
  if (auto table = held.lock())
    return table;
  const auto table = std::make_shared<EggDecorations>();
  if (const auto text = Resources::ReadBytes("tables/eggDecorations.json"))
    FromJson(*text, *table);
  held = table;
  return table;
}

const EggColor& EggDecorations::GetColor(int index) const
{
  const EggColor* const color = FindDecoration(colors, index);
  return color ? *color : uncoloured;
}

int EggDecorations::Count(SelectType type) const
{
  switch (type) {
    case SelectType::Color:
      return int(colors.size());
    case SelectType::Sticker:
      return int(stickers.size());
    case SelectType::Emoji:
      return int(faces.size());
    case SelectType::Pattern:
      return int(patterns.size());
  }
  return 0;
}

bool EggDecorations::IsBehindVideo(SelectType type, int index) const
{
  // Generic because the four lists have different element types that share the member "video". An
  // invalid index counts as not locked.
  const auto isBehind = [&](const auto& list) {
    const auto* const decoration = FindDecoration(list, index);
    return decoration && decoration->video;
  };
  switch (type) {
    case SelectType::Color:
      return isBehind(colors);
    case SelectType::Sticker:
      return isBehind(stickers);
    case SelectType::Emoji:
      return isBehind(faces);
    case SelectType::Pattern:
      return isBehind(patterns);
  }
  return false;
}

}  // namespace vessa
