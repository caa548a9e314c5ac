#include "paint/APScene.h"

#include "engine/animation/SkeletonRenderer.h"
#include "engine/scene/SceneObject.h"
#include "framework/tools/TriangulateTools.h"
#include "paint/APAnimPlayer.h"

namespace vessa {

void APRoot::OnCreated()
{
  m_material = std::make_shared<Material>("living");
  m_material->SetColor("_LineColor", lineColor);
  m_material->SetNumber("_UseLineCutout", lineCutoutThreshold > 0 ? 1 : 0);
  m_material->SetNumber("_LineCutoutThreshold", lineCutoutThreshold);
  m_swaying = std::make_shared<Material>(*m_material);
  m_swaying->SetKeyword("SWAYS", true);
  for (SkeletonRenderer* const figure : GetObject().GetAllBelow<SkeletonRenderer>())
    figure->SetMaterial(m_material);
}

void APRoot::SetLines(std::shared_ptr<Texture> texture)
{
  m_material->SetTexture("_LineTex", texture);
  m_swaying->SetTexture("_LineTex", std::move(texture));
}

void APRoot::ShowPaper()
{
  m_material->SetKeyword("PAPER", true);
  m_swaying->SetKeyword("PAPER", true);
}

// Splits the sprite of a swaying part into horizontal strips, so that it can bend between them.
static std::shared_ptr<Mesh> MakeRows(const Rect& place, const Rect& uv, int rows)
{
  auto mesh = std::make_shared<Mesh>();
  for (int i = 0; i < rows; ++i) {
    const float from = float(i) / rows, size = 1.0f / rows;
    mesh->AddQuad(Rect{place.x, place.y + place.height * from, place.width, place.height * size},
                  {uv.x, uv.y + uv.height * from, uv.width, uv.height * size}, {});
  }
  return mesh;
}

static std::shared_ptr<Mesh> MakeOutlined(const Rect& place, const Rect& uv, const std::vector<Vec2>& outline)
{
  auto mesh = std::make_shared<Mesh>();
  for (const Vec2 corner : outline)
    mesh->vertices.push_back(
        {.position = corner, .uv = uv.Min() + (corner - place.Min()) / place.Size() * uv.Size()});
  if (outline.size() > 2) {
    const std::vector<int> triangles = TriangulateTools::Triangulate2D(outline);
    mesh->triangles.assign(triangles.begin(), triangles.end());
  }
  return mesh;
}

void APPart::OnCreated()
{
  const APRoot* const root = GetObject().GetAbove<APRoot>();
  if (!m_sprite || !root)
    return;
  constexpr int rows = 24;
  const bool sways = m_sway.x != 0;
  const Rect place{m_at.x, m_at.y, m_sprite->size.x, m_sprite->size.y};
  SetMesh(m_outline.empty() ? MakeRows(place, m_sprite->uv, sways ? rows : 1)
                            : MakeOutlined(place, m_sprite->uv, m_outline));
  SetMaterial(root->GetMaterial(sways));
  // Bilinear filtering is faster than trilinear, and flat colours look the same.
  m_sprite->texture->SetFilter(TextureFilter::Bilinear);
  Values().SetTexture("_MainTex", m_sprite->texture);
  if (sways) {
    Values().SetVector("_Sway", m_sway);
    Values().SetNumber("_Waves", m_waves);
  }
}

void APAreaMark::Wake()
{
  m_content->SetActive(true);
  for (APAnimPlayer* const player : GetObject().GetAllBelow<APAnimPlayer>())
    player->Play();
}

void APAreaMark::Sleep()
{
  if (!IsAwake())
    return;
  for (APAnimPlayer* const player : GetObject().GetAllBelow<APAnimPlayer>())
    player->Stop();
  m_content->SetActive(false);
}

}  // namespace vessa
