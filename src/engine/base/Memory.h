#pragma once

namespace engine {

// While an object of this class exists, large blocks that its thread deletes are freed on another thread,
// since returning them to the system can take longer than a frame. That thread also fetches new heap pages in
// advance. Application::Run uses it.
class FreeElsewhere {
public:
  FreeElsewhere();
  ~FreeElsewhere();
  FreeElsewhere(const FreeElsewhere&) = delete;
};

}  // namespace engine
