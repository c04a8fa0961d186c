#include "engine/content/types.h"

#include "map_view/map_point_marker.h"
#include "map_view/map_view.h"
#include "map_view/party_figures.h"

namespace game {

static const engine::TypeList mapView([] {
    engine::Types::Add<MapPointMarker>();
    engine::Types::Add<MapView>();
    engine::Types::Add<PartyFigures>();
});

}  // namespace game
