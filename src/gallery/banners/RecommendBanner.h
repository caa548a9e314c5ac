#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

struct FinishLoadPersonalRecommendDataArgs;

// Invites to the pictures that suit this player, and shows the first of them.
class RecommendBanner : public Component {
public:
  static constexpr char bannerId[] = "selectionforubanner";  // in reports
  static void AddToBanners();

  void OnCreated() override;

private:
  void ShowPictures();
  void OnRecommended(const FinishLoadPersonalRecommendDataArgs&) { ShowPictures(); }

  REFLECT_FIELDS(RecommendBanner)
};

}  // namespace vessa
