#pragma once

#include <string>

#include "data/GamePrefsKey.h"
#include "framework/Engine.h"

// Small values that last. Numbers and flags are kept by the engine and written at save points; texts go to
// the phone, which keeps them at once. Other threads may read, but what they write is dropped.
namespace vessa::GamePrefs {

void SetInt(const std::string& key, int value);
void SetFloat(const std::string& key, float value);
void SetBool(const std::string& key, bool value);
void SetString(const std::string& key, const std::string& value);
int GetInt(const std::string& key, int defaultValue = 0);
float GetFloat(const std::string& key, float defaultValue = 0);
bool GetBool(const std::string& key, bool defaultValue = false);
std::string GetString(const std::string& key, const std::string& defaultValue = "");

void DeleteKey(const std::string& key);  // not of a text
void DeleteAll();                        // neither
void Save();
bool IsDirty();

}  // namespace vessa::GamePrefs
