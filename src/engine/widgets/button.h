#pragma once

#include "engine/base/event.h"
#include "engine/widgets/widget.h"

namespace engine {

class Button : public Widget {
public:
    Event<> onClick;

    static void Describe(Type<Button>& type);

private:
    void Click(const PointerEventData& event);
};

}  // namespace engine
