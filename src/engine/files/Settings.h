#pragma once

#include <string>

// What a deployment, a developer or a test chooses: addresses, keys, options. assets/settings.json lists all
// of them, each with its value and its meaning:
//
//   "api-host": {"value": "api.vessa.test", "meaning": "the host that knows the pictures"}
//
// The environment (VESSA_API_HOST) goes before the file, the command line (--api-host NAME) before both. No
// value is ever logged, and those marked with "secret": true are not shown either.
namespace engine::Settings {

std::string Get(const std::string& name);
double GetNumber(const std::string& name);
bool IsOn(const std::string& name);  // "true", "on", "yes" or a number other than 0

// Until the end of the run.
void Set(const std::string& name, const std::string& value);

// Takes "--name value", "--name=value" and, for what is switched on, "--name". The result tells what is
// wrong; empty: nothing.
std::string ReadArguments(int count, const char* const* arguments);
// Names, values and meanings, a line each.
std::string Describe();

}  // namespace engine::Settings
