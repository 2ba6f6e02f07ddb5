/*
 * Runs the calls that an asset binds to a control, in their order. One without an object is
 * skipped, and one that finds no method only logs a warning, so the rest still run.
 */
#include "engine/ui/controls/BoundCall.h"

#include "engine/objects/Method.h"
#include "engine/platform/Log.h"

namespace engine {

void BoundCall::CallAll(const std::vector<BoundCall>& calls) {
  const std::vector<BoundCall> copy = calls;  // a call may end the control that holds them
  for (const BoundCall& call : copy)
    if (call.object && !CallMethod(*call.object, call.method, call.text))
      log::Warning("\"{}\" has no component with the method {}", call.object->PathName(), call.method);
}

void BoundCall::Check(const std::vector<BoundCall>& calls) {
  for (const BoundCall& call : calls) RequireMethod(call.method);
}

}  // namespace engine
