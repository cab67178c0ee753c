using KX;
using KX.Content;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Sounds;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>A countdown: each number jumps out and comes to rest slightly tilted.</summary>
internal sealed class CounterItemComponent : WindowComponent
{
    private const float MaxTilt = 9;

    private readonly TextStyle style;
    private TextBlock? block;
    private Spring growth = new(1);
    private float tilt;

    /// <param name="height">The height of the letters.</param>
    public CounterItemComponent(float height)
    {
        style = new(height, TextWeight.Black) { outline = height / 12, outlineColor = Theme.outline };
        box.minimum = new(height, height * 1.2f);
    }

    public override string description => $"text \"{block?.text}\"";

    public void SetCounterValue(string value, SoundId sound)
    {
        if (value == block?.text) return;
        block = Fonts.Layout(value, style);
        growth.value = 2;
        tilt = GlobalRandom.Range(-MaxTilt, MaxTilt);
        Sound.Play(sound);
    }

    /// <summary>Shows the remaining seconds, rounded up.</summary>
    public void SetCounterValue(float seconds) => SetCounterValue($"{MathF.Ceiling(seconds)}", "match/count");

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        growth.Step(elapsed, Theme.stiffness / 3, Theme.damping);
    }

    protected override void Draw(Painter painter)
    {
        if (block == null) return;
        painter.Push(Transform2D.From(size / 2, Vector2.one * (growth.value * MathF.Min(1, size.x / block.size.x)), tilt));
        painter.Draw(block, -block.size / 2, Theme.chalk);
        painter.Pop();
    }
}
