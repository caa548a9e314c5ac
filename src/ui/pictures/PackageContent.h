#pragma once

#include "engine/scene/Component.h"
#include "packages/PackageAssets.h"

namespace vessa {

// What a shipped screen borrows from a package: waits for it, makes the template below its own object while
// that is shown, and gives it back when it is hidden.
class PackageContent : public Component {
public:
  void Show(const std::string& package, const std::string& path);  // in place of what the template names
  SceneObject* GetContent() const { return m_content.Get(); }      // null: it isn't here
  Event<SceneObject*> onContent;                                   // it has just been made

  void OnEnabled() override;
  void OnDisabled() override;

private:
  void Load();
  void Make(const Template& loaded);
  void Drop();
  void GiveBack() const;

  std::string m_package;
  std::string m_path;  // of the template
  Ref<SceneObject> m_content;
  int m_request = 0;

  REFLECT_FIELDS(PackageContent, m_package, m_path)
};

}  // namespace vessa
