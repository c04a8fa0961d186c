#include "engine/content/types.h"

#include "samples/tools/camera_volume.h"
#include "samples/tools/click_spawner.h"
#include "samples/tools/clocks.h"
#include "samples/tools/effect_list_panel.h"
#include "samples/tools/global_hue_sliders.h"
#include "samples/tools/grid_trigger_mesh.h"
#include "samples/tools/lightning_arc_line.h"
#include "samples/tools/mesh_combiner.h"
#include "samples/tools/movers.h"
#include "samples/tools/prefab_browser.h"
#include "samples/tools/prefab_cycler.h"
#include "samples/tools/probe_mirror.h"
#include "samples/tools/renderer_matrix_binder.h"
#include "samples/tools/renderer_sorting_order.h"
#include "samples/tools/screen_sized_render_texture.h"
#include "samples/tools/spawners.h"
#include "samples/tools/switches.h"
#include "samples/tools/torque_roller.h"

namespace game {

static const engine::TypeList tools([] {
    engine::Types::Add<CameraVolumeTrigger>();
    engine::Types::Add<ChildRestarter>();
    engine::Types::Add<ClickSpawner>();
    engine::Types::Add<ClickSpawnerPanel>();
    engine::Types::Add<CurveSwing>();
    engine::Types::Add<DeactivateOnStart>();
    engine::Types::Add<EffectListPanel>();
    engine::Types::Add<FloatingLabel>();
    engine::Types::Add<FpsCounter>();
    engine::Types::Add<FrameRateSetter>();
    engine::Types::Add<FrameRotator>();
    engine::Types::Add<GlobalHueSliders>();
    engine::Types::Add<GridTriggerMesh>();
    engine::Types::Add<KeyPrefabCycler>();
    engine::Types::Add<LightningArcLine>();
    engine::Types::Add<MeshCombiner>();
    engine::Types::Add<ObjectGroupSwitcher>();
    engine::Types::Add<PixelMapSpawner>();
    engine::Types::Add<PooledDriftSpawner>();
    engine::Types::Add<PrefabBrowserGui>();
    engine::Types::Add<ProbeMirror>();
    engine::Types::Add<QuitOnKey>();
    engine::Types::Add<RandomAudioLoop>();
    engine::Types::Add<RandomOrientationRotator>();
    engine::Types::Add<RendererMatrixBinder>();
    engine::Types::Add<RendererSortingOrder>();
    engine::Types::Add<SceneLoadOnKey>();
    engine::Types::Add<ScreenSizedRenderTexture>();
    engine::Types::Add<SlowMotionControl>();
    engine::Types::Add<StepSequence>();
    engine::Types::Add<TorqueRoller>();
    engine::Types::Add<TransformDriver>();
    engine::Types::Add<VolumeImageEffect>();
});

}  // namespace game
