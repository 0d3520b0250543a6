/*
 * Chains the clips of a hand and drives its background and the video's sign. PlayWave and
 * PlayHandState are the ways in: a state is left through one clip, entered through another, and
 * then Idle picks a clip again and again until something else is asked for. Each step starts from
 * the completion call of the one before, so without a hand player the chain stops at Play. Init
 * has to come first, as it fills the players that the rest tests for.
 */
#include "locations/panels/GlintmereM3HandAnim.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/SceneObject.h"

namespace Games {

// Clips are played by full name further down, so a new one needs its ending added here as well.
std::vector<std::string> GlintmereM3HandAnim::GetIdsToLoad() {
    std::vector<std::string> ids;
    for (const char* name : {"fists_appear", "fists_disappear", "fists_yar", "fists_idle1", "fists_idle2",
             "spinners3_appear", "spinners3_disappear", "spinners3_idle1", "spinners3_idle2", "spinners3_idle3",
             "thumbs_up_appear", "thumbs_up_disappear", "thumbs_up_idle1", "thumbs_up_idle2", "wave", "bg",
             "ads_appear", "ads_disappear", "ads_idle", "ads_wait"})
        ids.push_back(std::string("gl_m3_hand_") + name);
    return ids;
}

void GlintmereM3HandAnim::Init(Engine::SceneObject* hand) {
    // The parameter hides the member of the same name, hence this->hand below; a missing child is
    // logged and leaves its player empty.
    auto bind = [hand](std::string_view name, int order, std::optional<AnimSwf>& player) {
        Engine::SceneObject* child = hand->Find(name);
        if (!child) return Engine::Log::Error("{0} has no \"{1}\"", hand->GetName(), name);
        player.emplace(child);
        player->SetSortingOrder(order);
    };
    bind("HandSwf", 12, this->hand);
    bind("Background", 11, bg);
    bind("Ads", 13, ads);
    adsObject = hand->Find("Ads");
    if (!adsObject) return;
    adsPlace = adsObject->GetTransform().GetLocalPosition().XY();
    adsScale = adsObject->GetTransform().GetLocalScale().XY();
}

void GlintmereM3HandAnim::Appear() {
    if (bg) bg->SetMc("gl_m3_hand_bg");
    SetProgress(progress);
    if (hand) {
        hand->SetMc("gl_m3_hand_wave");
        hand->SetFrame(0);
    }
    if (ads) {
        ads->SetMc("gl_m3_hand_ads_appear");
        ads->SetFrame(0);
    }
    // A running tween would otherwise go on overwriting the scale of 0.
    adsTween.Kill();
    if (adsObject) adsObject->GetTransform().SetLocalScale(0);
}

void GlintmereM3HandAnim::Disappear() {
    for (auto* player : {&hand, &bg, &ads})
        if (*player) (*player)->Stop();
}

void GlintmereM3HandAnim::Play(std::string_view clip, Engine::Call<void()> onComplete) {
    if (!hand) return;
    hand->SetMc(clip);
    hand->Play(std::move(onComplete));
}

void GlintmereM3HandAnim::PlayWave() {
    state = State::Wave;
    Play("gl_m3_hand_wave", [this] { Enter(State::ThumbsUp); });
}

void GlintmereM3HandAnim::PlayHandState(State to) {
    // Kept in a member and read when the leaving clip ends, so of two requests made in that time
    // the later wins.
    next = to;
    if (state == State::Wave) return Enter(next);
    const char* leave = state == State::Spinners ? "gl_m3_hand_spinners3_disappear"
        : state == State::ThumbsUp               ? "gl_m3_hand_thumbs_up_disappear"
                                                 : "gl_m3_hand_fists_disappear";
    Play(leave, [this] { Enter(next); });
}

void GlintmereM3HandAnim::Enter(State to) {
    state = to;
    switch (to) {
        case State::Fists:
            return Play("gl_m3_hand_fists_appear", {this, &GlintmereM3HandAnim::Idle});
        case State::Spinners:
            return Play("gl_m3_hand_spinners3_appear", {this, &GlintmereM3HandAnim::Idle});
        case State::ThumbsUp:
            return Play("gl_m3_hand_thumbs_up_appear", {this, &GlintmereM3HandAnim::Idle});
        case State::Wave:
            return PlayWave();
        case State::Yar:
            return Play("gl_m3_hand_fists_yar", [this] { Enter(State::ThumbsUp); });
    }
}

void GlintmereM3HandAnim::Idle() {
    const char* clip;
    if (state == State::Spinners) {
        // A 3 gives idle1, an 8 idle2, a 9 idle3; the number is drawn anew for each round.
        int chance = Engine::Random::Range(0, 10);
        clip = chance < 8 ? "gl_m3_hand_spinners3_idle1"
            : chance == 8 ? "gl_m3_hand_spinners3_idle2"
                          : "gl_m3_hand_spinners3_idle3";
    } else {
        bool first = Engine::Random::Range(0, 100) < 51;
        if (state == State::Fists) clip = first ? "gl_m3_hand_fists_idle1" : "gl_m3_hand_fists_idle2";
        else clip = first ? "gl_m3_hand_thumbs_up_idle1" : "gl_m3_hand_thumbs_up_idle2";
    }
    Play(clip, {this, &GlintmereM3HandAnim::Idle});
}

void GlintmereM3HandAnim::LoopAds(std::string_view clip) {
    if (!ads) return;
    ads->SetMc(clip);
    ads->PlayLoop();
}
void GlintmereM3HandAnim::HideAds() {
    if (!ads) return;
    ads->SetMc("gl_m3_hand_ads_disappear");
    ads->Play();
}
void GlintmereM3HandAnim::SetAdsSize(float to) {
    static constexpr Engine::Vec2 edge(-40, 56);
    if (!adsObject) return;
    adsTween.Reset();
    // With to at .5 the sign stands (-20, 28) from its place at half scale; at 1 the offset is
    // zero.
    adsTween->Move(adsObject, adsPlace + edge * (1 - to), .25f).SetEase(EaseType::SineInOut);
    // BackOut overshoots its target, which on the way to 0 would mean a negative scale; BackIn
    // ends without that.
    adsTween->Scale(adsObject, adsScale * to, .25f).SetEase(to > 0 ? EaseType::BackOut : EaseType::BackIn);
}

void GlintmereM3HandAnim::SetProgress(float to) {
    // Remembered for Appear, which draws it on a background just set.
    progress = to;
    if (bg) bg->Redraw(to);
}

}  // namespace Games
