#include "engine/content/types.h"

#include "map_view/map_point_marker.h"
#include "map_view/map_view.h"

namespace game {

static const engine::TypeList mapView([] {
    engine::Types::Add<MapPointMarker>();
    engine::Types::Add<MapView>();
});

}  // namespace game
