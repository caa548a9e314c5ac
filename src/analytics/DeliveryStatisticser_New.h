#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// Reports each finished picture. Also reports, once each, when the player has finished a certain number of
// pictures within a certain number of hours after the first start. The server can change these numbers.
class DeliveryStatisticser_New : public SceneSingleton<DeliveryStatisticser_New> {
public:
  // finishedCount is the number of pictures finished since the installation.
  void CheckFinishPicture(int finishedCount);

protected:
  void OnInit() override;

private:
  struct DeliveryCondition {
    std::string recordStr;  // the condition as the server has sent it, such as "24,3"
    int hours = 0;
    int count = 0;
  };
  void OnDataInitFinish();
  void SetConditionData();

  std::vector<DeliveryCondition> m_conditions;
  DateTime m_activateDateTime;
};

}  // namespace vessa
