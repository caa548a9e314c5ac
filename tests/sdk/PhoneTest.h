#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"

namespace vessa {

// Starts a game with the phone bridge and a simulated phone, and records errors.
class PhoneTest : public testing::Test, public Tracked {
protected:
  PhoneTest()
  {
    Log::onLine.Subscribe(this, &PhoneTest::NoteLine);
    sdk.InitSDKManager({.GroupId = 7, .IsInitAD = 1});
    app.Step();
    phone.RecordCalls();
  }

  void NoteLine(LogLevel level, const std::string& line)
  {
    if (level == LogLevel::Error)
      errors.push_back(line);
  }

  Application app;
  SDKManager& sdk = *SDKManager::Instance();
  LocalPhone& phone = *LocalPhone::Current();
  std::vector<std::string> errors;
};

}  // namespace vessa
