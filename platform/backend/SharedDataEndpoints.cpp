#include "platform/backend/Endpoints.h"

// "shared-ID": {TYPE: TEXT}, what an account keeps here, such as a copy of its save.

namespace platform {
namespace {

using engine::Value;

constexpr size_t kMostData = 8 * 1024 * 1024;

std::string Get(Backend& backend, const BackendForm& form) {
  const std::string& id = RequireLogin(backend, form);
  // Nobody has friends here yet.
  if (form.Get("getDataForbvUserId") != id) throw Refusal("denied", "this is somebody else's data");
  const Value shared = backend.Read("shared-" + id);
  Value::List found;
  if (const Value& data = shared[form.Get("type")]; !data.IsNone()) {
    found.push_back(Value::Map{{"api", "largedata"}, {"userDataS3", data}});
  }
  return Backend::Ok(found);
}

std::string Update(Backend& backend, const BackendForm& form) {
  const std::string& id = RequireLogin(backend, form);
  Value shared = backend.Read("shared-" + id);
  shared[form.Get("type")] = form.Get("userDataS3", kMostData);
  backend.Write("shared-" + id, shared);
  return Backend::Ok(Value::Map());
}

}  // namespace

void AddSharedData(Backend& backend) {
  backend.Describe("shared", R"({"*": ""})");
  backend.Add("/share/getUserShareData", &Get);
  backend.Add("/share/updateUserShareDataLarge", &Update);
}

}  // namespace platform
