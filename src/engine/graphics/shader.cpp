#include "engine/graphics/shader.h"

#include "engine/base/state.h"

namespace engine {

namespace {

struct Shaders {
    Properties globals;
};

}  // namespace

Properties& Shader::globals() { return State<Shaders>().globals; }

}  // namespace engine
