#pragma once

namespace game {

// What the numbers of some columns stand for. A number that isn't here is an error with its line.

/// Ways to play, each a game of its own. They count: ids and texts follow their order.
struct PlayMode {
    enum Number : int { ByLantern, LowLight, UnderNoMoon };
};

enum class ActionKind {
    Plain = 0,
    ItemUse = 30,
    /// Stats don't shorten its cooldowns.
    FixedCooldown = 40,
};

enum class DamageType { None = 0, Physical = 10, Magical = 20, Support = 30 };

/// The special ones are bigger, rage, and have music of their own.
enum class EnemyKind {
    Plain = 0,
    /// Keeps the end of a stage, but has no phases.
    Guardian = 30,
    /// Leads a strong fight.
    Champion = 40,
    /// Has phases.
    Boss = 50,
    /// Only its music is its own.
    Stranger = 60,
};

enum class ItemCategory {
    None = 0,
    HandItem = 10,
    SlotItem = 20,
    Usable = 50,
    Weapon = 60,
    Armour = 70,
    WeaponPiece = 100,
    ArmourPiece = 101,
    HandItemPiece = 102,
    SlotItemPiece = 103,
};

/// What an upgrade does. Of the battle item's parts and the formations, the party has one each.
enum class UpgradeKind {
    None = 0,
    ItemFirstPart = 10,
    ItemSecondPart = 11,
    ItemCharges = 12,
    Stats = 20,
    Formation = 30,
    BagSize = 40,
    Gauge = 41,
    Selling = 42,
};

/// What an option of an event does. Two numbers stand for a change of a stat.
enum class MapEffectKind {
    None = 0,
    ChangeGauge = 1,
    Restore = 2,
    Experience = 3,
    ChangeStat = 4,
    ChangeStatToo = 5,
    RandomGifts = 6,
    FixedGifts = 7,
    Script = 8,
};

enum class ScriptStepKind {
    None = 0,
    Picture = 1,
    Speech = 2,
    Music = 3,
    FadeFromBlack = 4,
    FadeToBlack = 5,
    Wait = 6,
    Narration = 7,
    CloseWindow = 8,
    FadeFromWhite = 9,
    FadeToWhite = 10,
    Shake = 11,
};

}  // namespace game
