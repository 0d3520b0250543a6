/*
 * Sorts item types into chips, obstacles and the rest, with a switch for the exceptions and a
 * range of the enum for what remains.
 */
#pragma once
#include "match3/board/ItemType.h"

namespace Games {

/// Whether a type stands against the player.
enum class ItemTypePurpose { Chip, AntiChip, Other };

class ItemTypePurposeConverter {
public:
    static ItemTypePurpose Convert(ItemType type) {
        switch (type) {
            case ItemType::SimpleChip:
                return ItemTypePurpose::Chip;
            case ItemType::AntiBooster:
            case ItemType::BlowZone:
            case ItemType::LiftSwitch:
            case ItemType::Well:
            case ItemType::Key:
            case ItemType::Spinner:
            case ItemType::LightH:
            case ItemType::LightV:
            case ItemType::LightX:
            case ItemType::Bomb:
            case ItemType::Sun:
            case ItemType::Snail:
                return ItemTypePurpose::Other;
            default:
                // Depends on the order of ItemType: a new type placed between Carpets and Loach
                // becomes an AntiChip unless it gets a case above. Those cases win over the range,
                // so Snail is Other wherever it stands.
                return type >= ItemType::Carpets && type <= ItemType::Loach ? ItemTypePurpose::AntiChip
                                                                            : ItemTypePurpose::Other;
        }
    }
};

}  // namespace Games
