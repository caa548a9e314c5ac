#include "phone/PhoneReports.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "phone/PhoneMethods.h"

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

void PhoneReports::Add(std::string line)
{
  m_writer.Run([this, line = std::move(line)] { Write(line); });
}

void PhoneReports::Write(const std::string& line)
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

std::string MakePhoneLine(std::string line, const NativeArguments& arguments)
{
  for (const NativeValue& argument : arguments) {
    if (const auto* const text = std::get_if<std::string>(&argument))
      line += " " + *text;
    else if (const auto* const number = std::get_if<double>(&argument))
      line += " " + ToJson(*number);
    else
      line += " " + std::to_string(std::get<int>(argument));
  }
  std::ranges::replace(line, '\n', ' ');
  return line;
}

void AddPhoneReports(LocalPhone& phone)
{
  const auto reports = std::make_shared<PhoneReports>(phone.GetFolder() + "reports.log");
  for (const std::string signature :
       {"SendAnalyticsEvent(tt)", "SendProperty(tti)", "SendLaunchEvent(t)", "SendRecommentEvent(tt)",
        "SendException(tt)", "SendFirebaseEvent(tt)", "SendFacebookEvent(tt)", "SendFacebookEvent(tdt)",
        "SendEngineException(tttt)", "SendEngineExceptionBatch(t)", "SendAdjustEvent(tt)"}) {
    const std::string name = signature.substr(0, signature.find('('));
    phone.Add(signature, [reports, name](const NativeArguments& arguments) {
      reports->Add(MakePhoneLine(name, arguments));
    });
  }
  phone.Add("Log(t)", [](const NativeArguments& line) { Log::Info(Text(line, 0)); });
  phone.Add("ShowSystemMsgWindow(tt)",
            [](const NativeArguments& message) { Log::Info(Text(message, 0) + ": " + Text(message, 1)); });
}

}  // namespace vessa
