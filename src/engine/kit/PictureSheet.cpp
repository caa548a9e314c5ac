#include "engine/kit/PictureSheet.h"

namespace engine {

void PictureSheet::Add(Pixels picture, std::string caption)
{
  m_cells.push_back({std::move(picture), std::move(caption)});
}

bool PictureSheet::Save(const std::string&) const
{
  return false;
}

}  // namespace engine
