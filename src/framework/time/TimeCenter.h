#pragma once

#include <cstdint>

#include "engine/base/DateTime.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// Source of the game's time: the server's time once it has been received, until then the time that the device
// had at the start. It runs on while the device sleeps. Later changes of the device's clock have no effect.
class TimeCenter : public SceneSingleton<TimeCenter> {
public:
  // Sets the server's time in Unix seconds. 0 is ignored.
  void UpdateTime(std::uint64_t utcTime);

  double GetUnixTime() const;
  // Returns Unix seconds without the offsets that developers add with TimeOffsets.
  double GetTrueUnixTime() const;
  DateTime TimeValue() const;  // current local time

protected:
  void OnInit() override;

private:
  void SetOrigin(double unixTime);

  double m_originUnixTime = 0;
  double m_originRealTime = 0;
};

}  // namespace vessa
