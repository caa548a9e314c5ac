#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "framework/Engine.h"

// Fields of the player's account document that keep data in step between devices. Each feature registers its
// own fields.
namespace vessa::CloudFields {

struct Field {
  std::string name;
  // Merges the account's value, which another device may have stored, into the local data. If the value is a
  // text with a JSON object or list, "stored" is the parsed JSON.
  void (*merge)(const JsonValue& stored) = nullptr;
  // Returns the current value, or null if there is nothing to store. Objects and lists are stored as JSON
  // text.
  JsonValue (*get)() = nullptr;
};

// Registers a field. Called by the Module.cpp of a feature.
void Add(Field field);
// Uploads a field after its value has changed. Does nothing if the player isn't signed in.
void Upload(const std::string& name);

const std::vector<Field>& GetAll();

}  // namespace vessa::CloudFields
