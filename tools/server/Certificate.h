#pragma once

#include <string>

// A certificate for this machine, with its key, both in PEM form.
struct Certificate {
  std::string certificate;
  std::string key;

  static Certificate Make();
};
