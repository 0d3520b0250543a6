#pragma once

#include "Voices.h"

#include <array>
#include <sstream>
#include <string>

namespace Soundmaker {

/// One effect while it is being played: where its voices are put together.
struct Take {
    Take(std::string_view name, int number)
        : dice(number > 1 ? std::string(name) + std::to_string(number) : std::string(name)), number(number) {}

    void Play(double at, double gain, const Wave& sound) { Mix(wave, at, gain, sound); }

    /// Strikes notes such as "C5 E5 G5" one after another, `step` seconds apart; 0 is a chord.
    void Run(double at, double step, double gain, const Body& body, const char* notes, double ring = 1) {
        std::istringstream names(notes);
        for (std::string note; names >> note; at += step) Play(at, gain, Strike(body, Hz(note), ring));
    }

    /// What the three takes of an effect differ in.
    template <class T> T OneOf(T first, T second, T third) const {
        return number == 1 ? first : number == 2 ? second : third;
    }

    Wave wave;
    Dice dice;
    int number;  // the first is 1; what they differ in besides the dice
};

/// How an effect is made. All are in C major pentatonic, so that whatever sounds together agrees.
struct Effect {
    std::string_view name;
    double loudness;  // dB of its loudest moment, which balances the effects against each other
    double room;      // share of the room's answer
    void (*play)(Take& take);
    int takes = 1;  // of what is heard all the time there are several: NAME, NAME_2, NAME_3
};

extern const std::vector<Effect> InterfaceEffects, MatchEffects, ObstacleEffects;

/// Plays one take of an effect in its room and makes it ready for its file: left and right.
std::vector<Wave> Produce(const Effect& effect, int number);

}  // namespace Soundmaker
