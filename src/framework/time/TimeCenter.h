#pragma once

#include <cstdint>

#include "engine/base/DateTime.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// What time it is for the game: the server's time once it is known, until then the device's at the start.
// Neither sleep nor a change of the device's date leads it astray.
class TimeCenter : public SceneSingleton<TimeCenter> {
public:
  // In Unix seconds; 0 is no time, and ignored.
  void UpdateTime(std::uint64_t utcTime);

  double GetUnixTime() const;
  double GetTrueUnixTime() const;  // wherever developers have moved the clock
  DateTime TimeValue() const;      // local

protected:
  void OnInit() override;

private:
  void SetOrigin(double unixTime);

  double m_originUnixTime = 0;
  double m_originRealTime = 0;
};

}  // namespace vessa
