#pragma once

#include <string>

#include "engine/Json.h"
#include "framework/Engine.h"

// The player's cloud documents, as JSON files of this machine.
namespace vessa::PhoneDocuments {

JsonValue Read(const std::string& name);
// Adds these members, or replaces them.
void Merge(const std::string& name, const JsonValue& members);
void Remove(const std::string& name, const std::string& member);

}  // namespace vessa::PhoneDocuments
