#pragma once

#include <string_view>

#include "engine/scene/scene.h"

namespace engine {

template <class... Args>
class Event;

enum class LoadSceneMode { Single = 0, Additive = 1 };

/// Loads and unloads the scenes of `content/scenes` by name. An unknown name is a logged error, and
/// nothing happens. There can be 100 scenes at once.
class SceneManager {
public:
    /// Scenes in the order of their loading, those included that still load.
    static int sceneCount();
    static Scene GetSceneAt(int index);
    /// A miss is an invalid scene.
    static Scene GetSceneByName(std::string_view name);

    /// Where new objects without a parent go.
    static Scene GetActiveScene();
    /// False when the scene isn't loaded.
    static bool SetActiveScene(Scene scene);

    /// Additive: the scene is listed at once and complete when the frame is over. One that a scene
    /// asks for while it wakes is complete before any `Start`.
    /// Single: when the frame is over, all objects but the kept ones are destroyed and the scene
    /// takes their place; asking again for the load that waits changes nothing.
    static void LoadScene(std::string_view name, LoadSceneMode mode = LoadSceneMode::Single);
    /// As `LoadScene`, some frames later. An additive scene is listed at once here, too.
    static void LoadSceneAsync(std::string_view name, LoadSceneMode mode = LoadSceneMode::Additive);
    static void UnloadSceneAsync(std::string_view name);

    /// After all objects of the scene woke, before any of them starts.
    static Event<Scene, LoadSceneMode>& sceneLoaded();

    /// How many frames an asynchronous load takes.
    static void SetAsyncFrames(int frames);

private:
    friend class Frame;

    /// Does what was asked for and is due, until nothing is left of it.
    static void FinishLoads();
    /// Counts the frame for loads that wait, and finishes those that had to wait for it.
    static void EndFrame();
};

}  // namespace engine
