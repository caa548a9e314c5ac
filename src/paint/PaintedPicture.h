#pragma once

#include "engine/Pixels.h"
#include "paint/PaintTextureData.h"

namespace vessa {

// The picture as it was painted at one moment. Any thread may draw it.
class PaintedPicture {
public:
  PaintedPicture(PaintTextureDataPtr data, std::shared_ptr<const Pixels> paint);
  Pixels Draw(Vec2Int size) const;
  bool IsWallpaper() const { return m_data->IsWallpaper(); }

private:
  const PaintTextureDataPtr m_data;
  const std::shared_ptr<const Pixels> m_paint;
};

}  // namespace vessa
