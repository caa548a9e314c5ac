#pragma once

#include <string>
#include <vector>

#include "framework/Singleton.h"
#include "sdk/SDKRecords.h"

namespace vessa {

struct PaintViewExitArgs;

// Reports what each ad has earned. Banners earn very little very often, so their sums are reported, when the
// picture or the game is left.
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
  void OnPaintViewExit(const PaintViewExitArgs&) { CheckSendAndClearEvent(); }
  void OnPause(bool pause);

  std::vector<AdRevenuData> adRevenuDatas;
};

}  // namespace vessa
