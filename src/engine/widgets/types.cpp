#include "engine/content/types.h"

#include "engine/widgets/button.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/scroll_rect.h"
#include "engine/widgets/scrollbar.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/toggle.h"

namespace engine {

static const TypeList widgets([] {
    Types::Add<Button>();
    Types::Add<Dropdown>();
    Types::Add<InputField>();
    Types::Add<ScrollRect>();
    Types::Add<Scrollbar>();
    Types::Add<Slider>();
    Types::Add<Toggle>();
});

}  // namespace engine
