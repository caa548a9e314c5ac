#pragma once

#include <string>

// Settings for operators, developers and tests: addresses, keys, options. assets/settings.json lists all of
// them with a default and a meaning:
//
//   "api-host": {"value": "api.vessa.test", "meaning": "host of the server that lists the pictures"}
//
// The environment (VESSA_API_HOST) overrides the file, and the command line (--api-host NAME) overrides both.
// These functions never log a value. Values marked with "secret": true aren't shown by --help either.
namespace engine::Settings {

std::string Get(const std::string& name);
double GetNumber(const std::string& name);
bool IsOn(const std::string& name);  // true for "true", "on", "yes" and numbers other than 0

// Overrides a setting until the end of the run.
void Set(const std::string& name, const std::string& value);

// Reads options from the command line: "--name value", "--name=value", and "--name" for switches. Returns an
// error message, or "" if all options are valid.
std::string ReadArguments(int count, const char* const* arguments);
// Returns the names, meanings and values of all settings, one setting per line. Secret values are left out.
std::string Describe();

}  // namespace engine::Settings
