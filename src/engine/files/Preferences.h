#pragma once

#include <string>

// Permanent storage for single numbers, by key. Changes are only written to the disk by Save(). Any thread
// may call.
namespace engine::Preferences {

double Get(const std::string& key, double fallback = 0);
void Set(const std::string& key, double value);
bool Has(const std::string& key);
void Delete(const std::string& key);
void DeleteAll();
void Save();

}  // namespace engine::Preferences
