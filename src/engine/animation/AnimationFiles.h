#pragma once

#include <map>
#include <memory>
#include <stdexcept>

#include "engine/animation/AnimationNode.h"
#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Bundle.h"
#include "engine/files/LoadTrace.h"

namespace engine {

// Cache for files of assets/animations, by name. If a file can't be read, the error is logged and the cache
// holds null.
template <class T, T (*read)(const AnimationNode& top)>
class AnimationFiles : public Tracked {
public:
  AnimationFiles()
  {
    Resources::onBundleChanged.Subscribe(this, &AnimationFiles::Forget);
    Resources::onReleaseUnused.Subscribe(this, &AnimationFiles::ReleaseUnused);
  }

  std::shared_ptr<const T> Read(const std::string& name, const std::string& xml)
  {
    const std::string path = "animations/" + name;
    const LoadTrace trace(path);
    auto& made = m_made[name] = nullptr;
    try {
      made = std::make_shared<const T>(read(AnimationNode::Parse(name, xml)));
    } catch (const std::runtime_error& error) {
      Log::Error(error.what());
    }
    return made;
  }

  std::shared_ptr<const T> Load(const std::string& name)
  {
    if (const auto known = m_made.find(name); known != m_made.end())
      return known->second;
    if (const auto xml = Resources::ReadBytes("animations/" + name + ".xml"))
      return Read(name, *xml);
    Log::Error("There is no animation '" + name + "'");
    return m_made[name] = nullptr;
  }

private:
  void Forget(const Bundle& bundle)
  {
    std::erase_if(m_made,
                  [&](const auto& entry) { return bundle.Has("animations/" + entry.first + ".xml"); });
  }

  void ReleaseUnused()
  {
    std::erase_if(m_made, [](const auto& entry) { return entry.second.use_count() <= 1; });
  }

  std::map<std::string, std::shared_ptr<const T>> m_made;
};

}  // namespace engine
