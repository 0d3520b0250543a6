#pragma once

namespace Games {

/// What the editor's settings panel shows.
enum class M3EditorTab {
    Tasks,
    BeetGenerator,
    Carpets,
    Caterpillars,
    Dragons,
    Butterflies,
    Fireflies,
    BlowZones,
    Lump,
    CandyGenerator,
    Lifts,
    LiftSwitch,
    Emitter,
    EmitterRule,
    Open,
    Save,
    ConfirmSave,
};

}  // namespace Games
