#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/graphics/assets/bitmap.h"
#include "engine/math/vector.h"
#include "engine/object/asset.h"

namespace engine {

class ContentNode;
class ContentReader;

/// What a texture shows beyond its edges.
enum class TextureWrapMode { Repeat = 0, Clamp = 1 };
enum class FilterMode { Point = 0, Bilinear = 1 };

/// A picture that materials show. Its lower left corner is the point (0, 0), the upper right (1,
/// 1).
class Texture : public Asset {
public:
    int width() const { return width_; }
    int height() const { return height_; }

    TextureWrapMode wrapMode = TextureWrapMode::Repeat;
    FilterMode filterMode = FilterMode::Bilinear;

protected:
    Texture(int width, int height);

    int width_;
    int height_;
};

/// A file of `content/textures`.
void ReadValue(Ref<Texture>& value, const ContentNode& node, ContentReader& reader);

enum class TextureFormat {
    /// `Color32` pixels.
    Color = 0,
    /// One byte a pixel: its alpha. The color is white.
    Alpha = 1,
};

/// A texture that is read from a file, or made pixel by pixel.
class Texture2D : public Texture {
public:
    /// Clear at first.
    Texture2D(int width, int height, TextureFormat format = TextureFormat::Color,
              bool hasMipmaps = true);
    explicit Texture2D(const Bitmap& bitmap);

    TextureFormat format() const { return format_; }
    /// Smaller copies, made by themselves, keep it calm where it is shown small.
    bool hasMipmaps() const { return hasMipmaps_; }

    /// Shown from the next `Apply` on. A pixel outside is ignored.
    void SetPixel(int x, int y, const Color& color);
    /// A pixel outside is what the wrap mode says.
    Color GetPixel(int x, int y) const;
    void Apply() { MarkChanged({0, 0, width_, height_}); }

    /// Replaces a part of the texture, row by row from its lowest, and shows it at once. Cheap
    /// enough to add glyphs to an atlas while the game runs. A part that reaches outside is an
    /// error, as is a number of bytes that doesn't fit.
    void SetPart(int x, int y, int width, int height, std::span<const uint8_t> bytes);

    /// All pixels, the lowest row first, in the bytes of the format.
    std::span<const uint8_t> bytes() const { return bytes_; }
    int bytesPerPixel() const { return format_ == TextureFormat::Color ? 4 : 1; }

    /// The bytes of a PNG file that shows it.
    std::string EncodeToPNG() const;

    std::unique_ptr<Asset> Copy() const override;

    struct Area {
        int x = 0;
        int y = 0;
        int width = 0;
        int height = 0;
    };
    /// For the backend: what has changed since the last call.
    Area TakeChanges() const { return std::exchange(changed_, {}); }

private:
    void MarkChanged(const Area& area);
    uint8_t* Pixel(int x, int y) {
        return &bytes_[(static_cast<size_t>(y) * width_ + x) * bytesPerPixel()];
    }

    TextureFormat format_;
    bool hasMipmaps_;
    std::vector<uint8_t> bytes_;
    mutable Area changed_;
};

/// What a camera leaves in a texture.
enum class RenderTextureFormat {
    /// Colors as on the screen, ready to be shown again by an image of the interface or a material.
    Color,
    /// Light as the camera has caught it, for effects: linear numbers without an upper end, each
    /// multiplied by the alpha. Only things of the world are in it, no canvases.
    Light,
};

/// A texture that a camera draws into.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height, RenderTextureFormat format = RenderTextureFormat::Color);

    /// One for light out of those that nobody uses. It shows whatever is left in it.
    static Ref<RenderTexture> GetTemporary(int width, int height);
    /// Others may have it from here on. Null is allowed.
    static void ReleaseTemporary(const Ref<RenderTexture>& texture);

    RenderTextureFormat format() const { return format_; }

    /// The picture is lost when the size changes.
    void SetWidth(int width) { width_ = width; }
    void SetHeight(int height) { height_ = height; }

private:
    RenderTextureFormat format_;
};

}  // namespace engine
