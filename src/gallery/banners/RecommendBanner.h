#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

// Banner with some of the pictures that are recommended for this player. A click opens the list of all.
class RecommendBanner : public Component {
public:
  static constexpr char bannerId[] = "selectionforubanner";  // id of the banner in reports
  static void AddToBanners();

  void OnCreated() override;

private:
  void ShowPictures();

  REFLECT_FIELDS(RecommendBanner)
};

}  // namespace vessa
