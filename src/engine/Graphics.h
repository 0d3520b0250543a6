#pragma once
#include "engine/Batch.h"

namespace Engine {

/// The graphics card. What has to be read again, or needs more than the window offers, is drawn into a picture of its
/// own first.
class Graphics {
public:
    /// Needs a current GL context; called again for a new one when the system took the old. False, with a log line,
    /// when the card can't do it.
    static bool Open();
    static void Close();
    static void Draw(const Batch& batch, const Rect& view, Vec2 pixels, Color clear, bool toWindow);
    /// Puts the last picture into the window.
    static void Show(Vec2 pixels);
    static Picture Read();
    /// Of the last picture.
    static int CountDraws();
    /// After a picture: builds one of the programs that others will need. False when all are there.
    static bool BuildAhead();
    /// After a picture: sends a page that was read and not yet drawn. False when there is nothing to send.
    static bool SendAhead(const Texture& texture);
    static void Forget(Texture& texture);
    /// Gives back a shipped page that wasn't in the last pictures. It is read again when it is drawn.
    static void ForgetUnseen(Texture& texture, unsigned pictures);

private:
    static void StartReading(Texture& texture);
    static void FinishReading(Texture& texture);
    static void Bind(const Texture& texture, int unit);
    static void Send(Texture& texture, bool isNew);
    static void Begin(const Batch& batch, Vec2 pixels, Color clear, bool toWindow);
    static void DrawCovers(const Batch& batch);
    static void DrawStep(const Batch& batch, const Batch::Step& step);
    static void Prepare(Batch::Way way, int reference);
    static void PrepareFill(const Batch::Step& step);
    static void PrepareWave(const Batch::Step& step);
    static void Divide(const Batch& batch, const Batch::Step& step, float worth);
    static void DrawParts();
    static void SetStart(int quad);
};

}  // namespace Engine
