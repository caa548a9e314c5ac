#pragma once

namespace vessa {

// Days, collections, sets and news are asked for until each list has come, also while nobody looks at them:
// tabs tell what is new there, and stories are announced. A new day brings a new list of days.
void AskForMissingLists();

}  // namespace vessa
