#pragma once

#include <string>

#include "ui/skins/UISkinAgent.h"

namespace vessa {

// Sets the texture of the TextureImage on the same object by season and skin. With the picture "weather" it
// uses weather/summer-day, weather/winter-evening and so on.
class SeasonPicture : public BaseSkinAgent {
protected:
  void InitComps() override { RefreshSkin(false); }
  void RefreshSkin(bool) override;

private:
  std::string m_picture;

  REFLECT_FIELDS_FROM(SeasonPicture, BaseSkinAgent, m_picture)
};

}  // namespace vessa
