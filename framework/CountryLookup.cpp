/*
 * Deciphers the country address and its hash at each call; an address that starts with a slash is
 * completed with the backend's own.
 */
#include "framework/CountryLookup.h"

#include "framework/AES.h"
#include "framework/Deployment.h"
#include "framework/HttpRequest.h"

namespace framework {

std::string CountryLookup::Address() {
  const std::string address = AES::Decrypt(Deployment::CountryAddress);
  return address.starts_with('/') ? HttpRequest::Backend() + address : address;
}

std::string CountryLookup::Hash() {
  return AES::Decrypt(Deployment::CountryHash);
}

}  // namespace framework
