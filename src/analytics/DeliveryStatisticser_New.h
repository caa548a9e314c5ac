#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "framework/SceneSingleton.h"

namespace vessa {

struct DataInitFinishArgs;
struct RefreshNetGlobalConfigArgs;

// Reports each finished picture, and once each that so many were finished within so many hours of the first
// day. The server can set other numbers.
class DeliveryStatisticser_New : public SceneSingleton<DeliveryStatisticser_New> {
public:
  void CheckFinishPicture(int finishedCount);  // of all time

protected:
  void OnInit() override;

private:
  struct DeliveryCondition {
    std::string recordStr;  // as written
    int hours = 0;
    int count = 0;
  };
  void OnDataInitFinish(const DataInitFinishArgs&);
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs&) { SetConditionData(); }
  void SetConditionData();

  std::vector<DeliveryCondition> m_conditions;
  DateTime m_activateDateTime;
};

}  // namespace vessa
