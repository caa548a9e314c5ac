#pragma once

#include <string>

// Small numbers that last, by key. Written on request, by the thread that writes all files. Any thread may
// call.
namespace engine::Preferences {

double Get(const std::string& key, double fallback = 0);
void Set(const std::string& key, double value);
bool Has(const std::string& key);
void Delete(const std::string& key);
void DeleteAll();
void Save();

}  // namespace engine::Preferences
