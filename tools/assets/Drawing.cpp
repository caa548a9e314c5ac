/*
 * Turns SVG elements into sprites with pixels, size and border. DrawFile loads the XML and passes
 * either the root or each of its children to Draw, which prints the element as text again, since
 * librsvg parses its own input. Render draws that text onto a Cairo surface, and Convert copies
 * the result into Pixels. Failures travel up as exceptions, so one bad element discards the whole
 * file's drawings.
 */
#include "Drawing.h"

#include <librsvg/rsvg.h>

#include <filesystem>
#include <memory>
#include <sstream>
#include <stdexcept>

using namespace engine;

namespace {

// Without the attribute all sides are 0. "4" gives 4, 4, 4, 4 and "1 2 3 4" is taken as it stands,
// while "1 2" throws.
std::array<float, 4> ReadBorder(const pugi::xml_node& svg)
{
  std::istringstream text(svg.attribute("data-border").as_string());
  std::array<float, 4> border{};
  if (!(text >> border[0]))
    return border;
  if (!(text >> border[1]))
    border.fill(border[0]);
  else if (!(text >> border[2] >> border[3]))
    throw std::runtime_error("data-border has neither one number nor four");
  return border;
}

// A missing attribute counts as 0, which Draw rejects.
Vec2 ReadSize(const pugi::xml_node& svg)
{
  return {svg.attribute("width").as_float(), svg.attribute("height").as_float()};
}

// Copies a Cairo image. Cairo stores the top row first and packs each pixel into one number with alpha in the
// highest byte; Pixels begins with the bottom row.
Pixels Convert(cairo_surface_t* surface)
{
  // Cairo requires this before its pixels are read directly, since drawing may still be pending.
  cairo_surface_flush(surface);
  Pixels pixels(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
  const unsigned char* row = cairo_image_surface_get_data(surface);
  // Advances by the stride because Cairo may pad its rows beyond four bytes per pixel.
  for (int y = pixels.height - 1; y >= 0; --y, row += cairo_image_surface_get_stride(surface)) {
    std::uint8_t* out = pixels.At(0, y);
    for (int x = 0; x < pixels.width; ++x) {
      const std::uint32_t argb = reinterpret_cast<const std::uint32_t*>(row)[x];
      // Writes red, green, blue, alpha: 0x80402010 becomes the bytes 40, 20, 10, 80. Shifting the
      // whole number works with either byte order.
      for (const int shift : {16, 8, 0, 24})
        *out++ = argb >> shift;
    }
  }
  return pixels;
}

Pixels Render(const std::string& svg, Vec2 size, int pixelsPerUnit)
{
  GError* error = nullptr;
  const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error),
      g_object_unref);
  const Vec2 pixels = size * pixelsPerUnit;
  // Rounds up so that no edge is cut off: 10.3 units at 2 pixels each need 20.6 pixels and get 21.
  // The drawing itself keeps the width of 20.6, so it isn't stretched.
  const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
      cairo_image_surface_create(CAIRO_FORMAT_ARGB32, std::ceil(pixels.x), std::ceil(pixels.y)),
      cairo_surface_destroy);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> cairo(cairo_create(surface.get()), cairo_destroy);
  const RsvgRectangle place{0, 0, pixels.x, pixels.y};
  // If loading fails, rendering is skipped, so `error` belongs to the step that failed. Its text
  // is copied before it is freed.
  if (!handle || !rsvg_handle_render_document(handle.get(), cairo.get(), &place, &error)) {
    const std::string message = error->message;
    g_error_free(error);
    throw std::runtime_error(message);
  }
  return Convert(surface.get());
}

Drawing Draw(std::string name, const pugi::xml_node& svg, Vec2 size, int pixelsPerUnit)
{
  if (size.x <= 0 || size.y <= 0)
    throw std::runtime_error(name + " needs a width and a height");
  // The element becomes a document of its own, so it can't refer to gradients or other definitions
  // elsewhere in a sheet.
  std::ostringstream text;
  svg.print(text, "", pugi::format_raw);
  return {std::move(name), size, ReadBorder(svg), Render(text.str(), size, pixelsPerUnit)};
}

}  // namespace

std::vector<Drawing> DrawFile(const std::string& path, int pixelsPerUnit)
{
  pugi::xml_document file;
  if (const auto result = file.load_file(path.c_str()); !result)
    throw std::runtime_error(result.description());
  const pugi::xml_node root = file.document_element();
  const pugi::xml_attribute sheet = root.attribute("data-sheet");
  // A single drawing is named after its file: "icons/star.svg" becomes "star".
  if (!sheet)
    return {Draw(std::filesystem::path(path).stem(), root, ReadSize(root), pixelsPerUnit)};

  std::vector<Drawing> drawings;
  // An empty value reads as 0, which selects the children's own sizes below; "48" makes each child
  // 48 by 48.
  const float side = sheet.as_float();
  for (const pugi::xml_node& svg : root.children())
    drawings.push_back(Draw(svg.attribute("id").as_string(), svg, side > 0 ? Vec2(side, side) : ReadSize(svg),
                            pixelsPerUnit));
  return drawings;
}
