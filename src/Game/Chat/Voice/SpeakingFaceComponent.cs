using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Chat;

/// <summary>Somebody in a call. While they speak, they shine as loud as they are.</summary>
internal sealed class SpeakingFaceComponent : WindowComponent
{
    private const float FaceSize = 50, LeastShine = 3, Shine = 7;

    private readonly ProfileAvatarComponent face = new();
    private float loudness;

    public SpeakingFaceComponent()
    {
        this.Size(FaceSize, FaceSize).Align(Align.Center);
        Add(face);
    }

    public override string? description => loudness > 0 ? "speaks" : null;

    public void SetInfo(int avatar, int border) => face.SetInfo(avatar, border);

    /// <param name="loudness">How loud they speak, from 0 for silence to 1.</param>
    public void Speak(float loudness) => this.loudness = loudness;

    protected override void Draw(Painter painter)
    {
        if (loudness <= 0) return;
        var ring = new Rect(0, 0, size.x, size.y).Inset(-LeastShine - Shine * loudness);
        painter.Fill(ring, Theme.accent, ring.width / 2);
        painter.Stroke(ring, Theme.outline, Theme.line, ring.width / 2);
    }
}
