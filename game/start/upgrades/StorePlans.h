#pragma once

namespace game {

// Stores get new plans more often than saves get a new form. Brings a save, whose form is today's, to today's
// plans: who had a whole store still has it, and what isn't sold any more is paid back to everybody else.
void FollowStorePlans();

}  // namespace game
