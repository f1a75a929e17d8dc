#pragma once

namespace framework {

// What the build was told of the place it is made for. The values come from a settings file, by default
// `framework/deployment/local.settings`, and are compiled in: see commands/SealDeployment.cpp.
struct Deployment {
  static const char* const CipherKey;
  static const char* const Backend;  // the beginning of addresses that have none of their own
  // Enciphered, as what follows.
  static const char* const CountryAddress;
  static const char* const CountryHash;
  static const char* const Environment;  // what it says in place of EnvironmentVariables.settings
};

}  // namespace framework
