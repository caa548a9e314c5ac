#pragma once

namespace engine {

// While one lives, this thread never waits until a large block has gone back to the system, which can take
// longer than a frame: it collects what it deletes, and another thread frees it. That one also
// fetches the pages by which the heap has grown.
class FreeElsewhere {
public:
  FreeElsewhere();
  ~FreeElsewhere();
  FreeElsewhere(const FreeElsewhere&) = delete;
};

}  // namespace engine
