#pragma once

#include <string>
#include <string_view>

#include "engine/net/Http.h"

namespace platform {

// What the backend knows a form by: the digest of all its values, ordered by their names as in a dictionary,
// and of the sender's private key.
std::string SignForm(const engine::Http::Fields& form, std::string_view privateKey);

}  // namespace platform
