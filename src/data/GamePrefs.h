#pragma once

#include <string>

#include "data/GamePrefsKey.h"
#include "framework/Engine.h"

// Stores small values permanently. Numbers and flags are stored by the engine and written by Save(). Texts
// are stored by the phone, at once. Other threads can only read; values that they set are ignored.
namespace vessa::GamePrefs {

void SetInt(const std::string& key, int value);
void SetFloat(const std::string& key, float value);
void SetBool(const std::string& key, bool value);
void SetString(const std::string& key, const std::string& value);
int GetInt(const std::string& key, int defaultValue = 0);
float GetFloat(const std::string& key, float defaultValue = 0);
bool GetBool(const std::string& key, bool defaultValue = false);
std::string GetString(const std::string& key, const std::string& defaultValue = "");

void DeleteKey(const std::string& key);  // Doesn't delete texts.
void DeleteAll();                        // Deletes everything except texts.
void Save();
bool IsDirty();

}  // namespace vessa::GamePrefs
