#include "sdk/PhoneReports.h"

namespace vessa {

void PhoneReports::Open(const char* mode)
{
  m_file.reset(std::fopen(m_path.c_str(), mode));
  if (!m_file)
    return;
  std::setvbuf(m_file.get(), nullptr, _IOLBF, 4096);
  std::fseek(m_file.get(), 0, SEEK_END);
  m_size = std::ftell(m_file.get());
}

void PhoneReports::Add(const std::string& line)
{
  if (!m_file)
    Open("a");
  if (m_size + line.size() >= fullSize)
    Open("w");
  if (!m_file)
    return;
  std::fputs((line + "\n").c_str(), m_file.get());
  m_size += line.size() + 1;
}

}  // namespace vessa
