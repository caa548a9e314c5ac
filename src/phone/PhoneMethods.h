#pragma once

#include <string>

#include "phone/LocalPhone.h"

// Functions that add methods to the local phone. Each has its own source file.
namespace vessa {

void AddPhoneFacts(LocalPhone& phone);
void AddPhoneReports(LocalPhone& phone);
void AddPhoneNotices(LocalPhone& phone);
void AddPhoneAds(LocalPhone& phone);
void AddPhoneAlbum(LocalPhone& phone);
void AddPhoneAccount(LocalPhone& phone);

inline const std::string& Text(const NativeArguments& arguments, std::size_t index)
{
  return std::get<std::string>(arguments[index]);
}
// appends all arguments to the line
std::string MakePhoneLine(std::string line, const NativeArguments& arguments);

inline std::string Choose(PhoneAnswer answer, const char* finished, const char* failed, const char* cancelled)
{
  return answer == PhoneAnswer::Finished ? finished : answer == PhoneAnswer::Failed ? failed : cancelled;
}

}  // namespace vessa
