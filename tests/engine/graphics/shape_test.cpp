#include "engine/graphics/shape.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct Case {
    const char* name;
    Shape shape;
    float volume;
};

Shape With(void (*set)(Shape&)) {
    Shape shape;
    set(shape);
    return shape;
}

const Case kCases[] = {
    {"box", With([](Shape& s) {
         s.box = {1.0f, 2.0f, 3.0f};
     }),
     6.0f},
    {"rounded box", With([](Shape& s) {
         s.box = {1.0f, 2.0f, 3.0f}, s.bevel = 0.1f;
     }),
     5.96f},
    {"sphere", With([](Shape& s) { s.sphere = 2.0f; }), 4.18f},
    {"cylinder", With([](Shape& s) {
         s.cylinder = {2.0f, 3.0f};
     }),
     9.42f},
    {"rounded cylinder", With([](Shape& s) {
         s.cylinder = {2.0f, 3.0f}, s.bevel = 0.2f;
     }),
     9.33f},
    {"hexagon", With([](Shape& s) {
         s.cylinder = {2.0f, 1.0f}, s.sides = 6;
     }),
     2.6f},
    {"cone", With([](Shape& s) {
         s.lathe = {{0, 0}, {1, 0}, {0, 3}};
     }),
     3.14f},
    {"mirrored", With([](Shape& s) {
         s.sphere = 2.0f, s.scale = {-1.0f, 1.0f, 1.0f};
     }),
     4.18f},
};

/// A solid whose sides all are there and look outwards has the volume that its triangles enclose.
TEST(Shape, IsClosedAndLooksOutwards) {
    for (const Case& c : kCases) {
        SCOPED_TRACE(c.name);
        const auto mesh = Shape::BuildMesh({&c.shape, 1});
        const auto& vertices = mesh->vertices();
        const auto& triangles = mesh->GetTriangles();
        float volume = 0.0f;
        for (size_t i = 0; i < triangles.size(); i += 3) {
            const auto corner = [&](size_t k) {
                return vertices[static_cast<size_t>(triangles[i + k])];
            };
            volume += Vector3::Dot(corner(0), Vector3::Cross(corner(1), corner(2))) / 6.0f;
        }
        EXPECT_NEAR(volume, c.volume, c.volume * 0.02f);
    }
}

}  // namespace
}  // namespace engine
