/*
 * Draws one short text in the middle of its box and lets a spring bring it from double size to
 * rest. SetCounterValue starts the leap, Update steps the spring, and Draw reads its value as the
 * scale.
 */
using KX;
using KX.Content;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Sounds;
using Stage.Windows;

namespace VL2.UI.Gameplay.HUD;

/// <summary>Counts aloud: each number leaps at the player and comes to rest a little askew.</summary>
internal sealed class CounterItemComponent : WindowComponent
{
    private const float Height = 170, MaxTilt = 9;

    private static readonly TextStyle style = new(150, TextWeight.Black) { outline = 13, outlineColor = Theme.outline };

    private TextBlock? text;
    private string lastValue = "";
    private Spring growth = new(1);
    private float tilt;

    public CounterItemComponent() => box.minimum = new(Height, Height);

    public void SetCounterValue(string value, SoundId sound)
    {
        // CounterComponent calls this in each frame. Without this test the sound would start over
        // and the leap never end.
        if (value == lastValue) return;
        lastValue = value;
        text = Fonts.Layout(value, style);
        growth.value = 2;
        tilt = GlobalRandom.Range(-MaxTilt, MaxTilt);
        Sound.Play(sound);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        growth.Step(elapsed, Theme.stiffness / 3, Theme.damping);
    }

    protected override void Draw(Painter painter)
    {
        if (text == null) return;
        painter.Push(Transform2D.From(size / 2, Vector2.one * growth.value, tilt));
        // The origin now lies at the middle of the box, so taking off half the text's size makes
        // it grow and tilt about its own centre.
        painter.Draw(text, -text.size / 2, Theme.chalk);
        painter.Pop();
    }
}
