#pragma once

#include <string>
#include <vector>

#include "data/PictureSaveData.h"
#include "engine/pictures/Pixels.h"
#include "paint/PaintTextureData.h"

namespace vessa {

// A snapshot of a painting, finished or not. Any thread may draw it.
class PaintedPicture {
public:
  // note: describes what the picture shows, see PaintedImages.
  PaintedPicture(PaintTextureDataPtr data, std::shared_ptr<const Pixels> paint, std::string note);
  // Keeps only the steps. Draw() paints them first, which takes longer.
  PaintedPicture(PaintTextureDataPtr data, std::vector<StepInfo> steps, std::string note);
  Pixels Draw(Vec2Int size) const;
  const std::string& GetNote() const { return m_note; }
  bool IsWallpaper() const { return m_data->IsWallpaper(); }

private:
  const PaintTextureDataPtr m_data;
  const std::shared_ptr<const Pixels> m_paint;  // null: Draw() paints m_steps
  const std::vector<StepInfo> m_steps;
  const std::string m_note;
};

}  // namespace vessa
