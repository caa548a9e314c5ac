#include "ui/pictures/PackageContent.h"

#include "packages/GamePackageLoader.h"

namespace vessa {

void PackageContent::Show(const std::string& package, const std::string& path)
{
  Drop();
  m_package = package;
  m_path = path;
  if (IsActive())
    Load();
}

void PackageContent::OnEnabled()
{
  Load();
}

void PackageContent::OnDisabled()
{
  Drop();
}

void PackageContent::Load()
{
  GamePackageLoader* const loader = GamePackageLoader::Instance();
  if (!loader || m_package.empty() || m_path.empty())
    return;
  const auto make = [this, request = m_request](std::shared_ptr<Template> loaded) {
    if (loaded && request == m_request)
      return Make(*loaded);
    loaded = nullptr;
    GiveBack();
  };
  loader->InitLoader(this, m_package, [this, loader, make, request = m_request](bool isReady) {
    if (isReady && request == m_request)
      loader->LoadPackageAssetAsync<Template>(this, m_package, m_path, make);
  });
}

void PackageContent::Make(const Template& loaded)
{
  m_content = &loaded.CopyTo(GetObject());
  onContent.Raise(m_content.Get());
}

void PackageContent::Drop()
{
  ++m_request;  // results of earlier requests are ignored from now on
  if (!m_content)
    return;
  m_content->DestroyNow();
  GiveBack();
}

void PackageContent::GiveBack() const
{
  GamePackageLoader* const loader = GamePackageLoader::InstanceNotAutoCreate();
  if (const AssetPackage* const package = loader ? loader->GetPackage(m_package) : nullptr)
    package->ReleaseUnused();
}

}  // namespace vessa
