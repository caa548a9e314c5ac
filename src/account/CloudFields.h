#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "framework/Engine.h"

// What follows the player to his other devices: fields of his document in the account.
namespace vessa::CloudFields {

struct Field {
  std::string name;
  // Takes over what another device has stored: in the form of "get", also where that went up as a text.
  void (*merge)(const JsonValue& stored) = nullptr;
  // The present state; null: nothing. An object or list goes up as JSON text in a string.
  JsonValue (*get)() = nullptr;
};

// For a Module.cpp.
void Add(Field field);
// After a change. Without an account nothing happens.
void Upload(const std::string& name);

const std::vector<Field>& GetAll();

}  // namespace vessa::CloudFields
