#pragma once

#include <string>
#include <vector>

#include "framework/Singleton.h"
#include "sdk/SDKRecords.h"

namespace vessa {

// Reports the earnings of each ad. Banners earn very small amounts very often, so their earnings are added up
// and reported when the player closes the picture or leaves the game.
class AdRevenuEventManager : public Singleton<AdRevenuEventManager> {
public:
  void CheckSendAndClearEvent();

private:
  struct AdRevenuData {
    ADRevenueInfo total;
    int count = 0;
  };

  void OnInit() override;
  void OnADRevenue(const ADRevenueInfo& info);
  void AddToSums(const ADRevenueInfo& info);
  void OnPause(bool pause);

  std::vector<AdRevenuData> adRevenuDatas;
};

}  // namespace vessa
