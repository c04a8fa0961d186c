#pragma once

#include <vector>

#include "engine/object/ref.h"
#include "engine/physics/contacts.h"

namespace engine {

/// Who touches whom. It tells colliders when they meet and when they part, as `contacts.h` says.
class Touches {
public:
    struct Contact {
        Ref<Collider> first;
        Ref<Collider> second;
        /// As the first one sees it.
        ContactPoint point;
        /// Below 0 where one is in the other.
        float distance;
    };

    /// After a step of physics, with all contacts that there are now. They come in any order, and
    /// leave in another one.
    void Update(std::vector<Contact>& contacts);
    /// After a step in which nothing has moved.
    void Stay();

private:
    struct Touch {
        Ref<Collider> first;
        Ref<Collider> second;
        bool isTrigger;
        bool isNew;
    };
    struct Bump {
        Touch touch;
        /// As the first one sees them.
        std::vector<ContactPoint> contacts;
    };

    /// Brings the touches up to date.
    void Compare(const std::vector<Contact>& contacts, std::vector<Touch>& left,
                 std::vector<Bump>& bumps);
    void TellWhoStays() const;

    /// In the order of their pairs.
    std::vector<Touch> touches_;
};

}  // namespace engine
