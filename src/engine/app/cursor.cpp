#include "engine/app/cursor.h"

#include "engine/base/state.h"

namespace engine {

namespace {

struct CursorState {
    bool visible = true;
    CursorLockMode lockState = CursorLockMode::None;
    Ref<Texture2D> texture;
    Vector2 hotspot;
    float scale = 1.0f;
};

}  // namespace

bool Cursor::visible() { return State<CursorState>().visible; }
void Cursor::SetVisible(bool visible) { State<CursorState>().visible = visible; }

CursorLockMode Cursor::lockState() { return State<CursorState>().lockState; }
void Cursor::SetLockState(CursorLockMode lockState) { State<CursorState>().lockState = lockState; }

void Cursor::SetCursor(Ref<Texture2D> texture, Vector2 hotspot, float scale) {
    State<CursorState>().texture = texture;
    State<CursorState>().hotspot = hotspot;
    State<CursorState>().scale = scale;
}
Ref<Texture2D> Cursor::texture() { return State<CursorState>().texture; }
Vector2 Cursor::hotspot() { return State<CursorState>().hotspot; }
float Cursor::scale() { return State<CursorState>().scale; }

}  // namespace engine
