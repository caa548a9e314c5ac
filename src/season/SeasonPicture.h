#pragma once

#include <string>

#include "ui/skins/UISkinAgent.h"

namespace vessa {

// Gives the TextureImage beside it a picture that follows the season and the skin: of "weather" it shows the
// texture weather/summer-day, weather/winter-evening and so on.
class SeasonPicture : public BaseSkinAgent {
protected:
  void InitComps() override { RefreshSkin(false); }
  void RefreshSkin(bool) override;

private:
  std::string m_picture;

  REFLECT_FIELDS_FROM(SeasonPicture, BaseSkinAgent, m_picture)
};

}  // namespace vessa
