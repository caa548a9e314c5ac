#pragma once

#include "engine/scene/Component.h"
#include "packages/PackageAssets.h"

namespace vessa {

// Shows a template of a downloaded package inside a built-in screen. When its object is shown, it loads the
// package and creates the template below the object. When the object is hidden, the content is destroyed.
class PackageContent : public Component {
public:
  // Replaces the present content by this template of a package.
  void Show(const std::string& package, const std::string& path);
  SceneObject* GetContent() const { return m_content.Get(); }  // returns null if the content isn't loaded
  Event<SceneObject*> onContent;                               // raised when the content has been created

  void OnEnabled() override;
  void OnDisabled() override;

private:
  void Load();
  void Make(const Template& loaded);
  void Drop();
  void GiveBack() const;

  std::string m_package;
  std::string m_path;  // path of the template in the package
  Ref<SceneObject> m_content;
  int m_request = 0;

  REFLECT_FIELDS(PackageContent, m_package, m_path)
};

}  // namespace vessa
