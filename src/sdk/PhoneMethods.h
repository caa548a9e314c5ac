#pragma once

#include <string>

#include "sdk/LocalPhone.h"

// What the phone can do: a source for each topic, which adds its methods.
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
std::string MakePhoneLine(std::string line, const NativeArguments& arguments);  // with all of them

inline std::string Choose(PhoneAnswer answer, const char* finished, const char* failed, const char* cancelled)
{
  return answer == PhoneAnswer::Finished ? finished : answer == PhoneAnswer::Failed ? failed : cancelled;
}

}  // namespace vessa
