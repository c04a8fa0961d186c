#include "engine/animation/timeline_tracks.h"

#include "engine/object/describe.h"
#include "engine/object/game_object.h"

namespace engine {

void ActivationTrack::Show(float time) {
    if (object) object->SetActive(time >= start && time < end);
}

void ActivationTrack::Describe(Type<ActivationTrack>& type) {
    type.Base<TimelineTrack>();
    type.Field("object", &ActivationTrack::object);
    type.Field("start", &ActivationTrack::start);
    type.Field("end", &ActivationTrack::end);
}

void ClipTrack::Show(float time) {
    if (!object || clips.empty()) return;
    auto next = std::find_if(clips.begin() + 1, clips.end(),
                             [&](const Part& part) { return part.start > time; });
    const auto& [start, clip] = *std::prev(next);
    if (!clip) return;
    if (clip != bound_) {
        binding_ = ClipBinding(clip, *object->transform());
        bound_ = clip;
    }
    binding_.Show(clip->PlaceAt(std::max(time - start, 0.0f)));
}

void ClipTrack::Part::Describe(Type<Part>& type) {
    type.Field("start", &Part::start);
    type.Field("clip", &Part::clip);
}

void ClipTrack::Describe(Type<ClipTrack>& type) {
    type.Base<TimelineTrack>();
    type.Field("object", &ClipTrack::object);
    type.Field("clips", &ClipTrack::clips);
    // Bind the clip again after the next activation, as the object may have other children by then.
    type.On<HideCallback>(&ClipTrack::Release);
}

}  // namespace engine
