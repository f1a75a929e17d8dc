/*
 * Lengthens a chain of digests link by link, or begins it anew when it already reaches too far.
 */
#include "platform/ScoreProof.h"

#include "engine/base/Cipher.h"

namespace platform {

const std::string& ScoreProof::ReachTo(int64_t end) {
  // With start 1000, step 300 and next 1600, the last link is 1300: an end of 1300 is too early
  // for it, 1301 isn't.
  const int64_t last = next - step;
  const bool isBeyond = last > start && last >= end;  // the clock was set back since
  if (isBeyond) *this = Begin(std::move(id), start, step);
  for (; digest.empty() || next < end; next += step) digest = engine::Md5(digest + id + std::to_string(next));
  return digest;
}

}  // namespace platform
