#pragma once

namespace vessa {

// Days, collections, sets and news are asked for until each list has come, also while nobody looks at them:
// tabs tell what is new there, and stories are announced. A new day brings a new list of days. They are due
// again and again, so this looks every ten seconds, where net/AskUntilAnswered.h ends with its first answer.
void AskForMissingLists();

}  // namespace vessa
