#include "effects/weapons/guns/demo_asset_lists.h"

#include "engine/object/describe.h"

namespace game {

void DemoAssetRecord::Describe(engine::Type<DemoAssetRecord>& type) {
    type.Field("gun", &DemoAssetRecord::gun);
    type.Field("name", &DemoAssetRecord::name);
    type.Field("icon", &DemoAssetRecord::icon);
    type.Field("shot", &DemoAssetRecord::shot);
    type.Field("shotLabel", &DemoAssetRecord::shotLabel);
    type.Field("flash", &DemoAssetRecord::flash);
    type.Field("flashLabel", &DemoAssetRecord::flashLabel);
    type.Field("impact", &DemoAssetRecord::impact);
    type.Field("impactLabel", &DemoAssetRecord::impactLabel);
    type.Field("sound", &DemoAssetRecord::sound);
    type.Field("soundLabel", &DemoAssetRecord::soundLabel);
    type.Field("keywords", &DemoAssetRecord::keywords);
    type.Field("targets", &DemoAssetRecord::targets);
    type.Field("scenery", &DemoAssetRecord::scenery);
    type.Field("notes", &DemoAssetRecord::notes);
    type.Field("variants", &DemoAssetRecord::variants);
    type.Field("picture", &DemoAssetRecord::picture);
}

void DemoAssetLists::Describe(engine::Type<DemoAssetLists>& type) {
    type.Field("records", &DemoAssetLists::records);
    type.Field("guns", &DemoAssetLists::guns);
    type.Field("shots", &DemoAssetLists::shots);
    type.Field("shotsLabel", &DemoAssetLists::shotsLabel);
    type.Field("flashes", &DemoAssetLists::flashes);
    type.Field("flashesLabel", &DemoAssetLists::flashesLabel);
    type.Field("impacts", &DemoAssetLists::impacts);
    type.Field("impactsLabel", &DemoAssetLists::impactsLabel);
    type.Field("targets", &DemoAssetLists::targets);
    type.Field("targetsLabel", &DemoAssetLists::targetsLabel);
    type.Field("scenery", &DemoAssetLists::scenery);
    type.Field("picture", &DemoAssetLists::picture);
    type.Field("sceneryLabel", &DemoAssetLists::sceneryLabel);
}

}  // namespace game
