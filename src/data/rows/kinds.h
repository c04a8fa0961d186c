#pragma once

namespace game {

// What the numbers of some columns stand for. A number that isn't here is an error with its line.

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
    /// Has music of its own, and is of one material, whatever its model.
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

/// Whom that reaches.
enum class MapEffectTarget { Nobody = 0, ChosenMember = 1, Party = 2 };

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

// Those of columns that stay numbers: one counts with them, or looks for a range.

/// Ways to play, each a game of its own. Ids and texts follow their order.
struct PlayMode {
    enum Number : int { ByLantern, LowLight, UnderNoMoon };
};

/// Stages, in the order of the way.
struct StageNumber {
    enum Number : int { FirstSteps, OldRoad, DrownedWood, LastFire };
};

/// What an effect of an action does. One that isn't here brings its state to whoever is reached.
struct EffectCode {
    enum Number : int {
        Revive = 600,
        FillGauge = 603,
        HealShare = 610,
        Cure = 611,
        HpForPower = 615,
        NoTargeting = 910,
        FirstCall = 930,
        LastCall = 932,

        // Their states take hold of one side only.
        ForUnits = 601,
        ForCharacters = 602,
        FirstOtherForCharacters = 612,
        LastForCharacters = 614,

        // A unit moves, and reaches nobody.
        StepLeft = 900,
        StepRight = 901,
        Dodge = 902,
        SeekClearColumn = 903,
        SeekNearest = 904,
        SeekHelpless = 905,
        AvoidComrade = 906,
        SeekWoundedComrade = 907,
        ChangeColumn = 920,
        ToMiddleRow = 921,
        ToBackRow = 922,
        ToFrontRow = 923,
        EnterLeft = 980,
        EnterRight = 981,
        ComeForward = 982,
        FallBack = 983,
    };
};

/// Of states. Immune ones keep harm off, and a cure ends it.
struct PassiveCategory {
    enum Number : int { Harm = 10, Boost = 30, OtherHarm = 40 };
};

struct ItemSubKind {
    enum Number : int {
        // Hand items, by what makes them strong or what they are for. The second of each pair takes
        // both hands.
        Strength = 10,
        GreatStrength = 11,
        Magic = 20,
        GreatMagic = 21,
        Help = 30,
        GreatHelp = 31,
        Healing = 40,
        GreatHealing = 41,
        // Loot to be sold, for the second currency and for money.
        EmberLoot = 50,
        GoldLoot = 70,
        // What the party can use on its way.
        RefillGauge = 80,
        HealParty = 90,
        ReviveParty = 91,
        // Material.
        WeaponPiece = 100,
        ArmourPiece = 101,
        HandItemPiece = 102,
        SlotItemPiece = 103,
    };
};

/// What the lists of a stage hold.
struct MapListKind {
    enum Number : int {
        MainDrops = 11,
        AlternativeDrops = 21,
        BossDrops = 31,
        FirstOffer = 40,
        LastOffer = 45,
        Treasure = 50,
        Events = 60,
        Gifts = 61,
        FixedEvent = 70,
    };
};

}  // namespace game
