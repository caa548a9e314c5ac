#pragma once

#include <string>

#include "engine/base/Workers.h"
#include "engine/files/Files.h"
#include "engine/kit/SlowWorkers.h"
#include "framework/Engine.h"

namespace vessa {

// Reads the events that the game sends to the simulated phone.
class Reports {
public:
  // Returns the events since the last call, one per line with name and parameters. Parameters about the
  // player's test group and days are left out.
  std::string Take()
  {
    workers::WaitUntilIdle();
    CatchUpWithWorkers();
    const std::string log = Files::Read("Phone/reports.log");
    std::string reports;
    while (m_read < log.size()) {
      const std::size_t end = log.find('\n', m_read);
      reports += Shorten(log.substr(m_read, end - m_read)) + "\n";
      m_read = end + 1;
    }
    return reports;
  }

private:
  static std::string Shorten(std::string line)
  {
    if (line.starts_with("SendAnalyticsEvent "))
      line.erase(0, line.find(' ') + 1);
    const std::size_t days = line.find("\"e_group_number\"");
    if (days == std::string::npos)
      return line;
    line.erase(days);
    if (line.ends_with(","))
      line.pop_back();
    return line + "}";
  }

  std::size_t m_read = 0;
};

}  // namespace vessa
