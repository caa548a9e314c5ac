#pragma once

#include <string>

// A self-signed TLS certificate for this machine and its private key, both in PEM format.
struct Certificate {
  std::string certificate;
  std::string key;

  static Certificate Make();
};
