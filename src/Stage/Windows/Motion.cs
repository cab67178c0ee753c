using KX;
using Stage.Animation;
using Stage.Scene;

namespace Stage.Windows;

/// <summary>Animates how an object is drawn, for example when it is pressed or appears. The layout and the pointer ignore the animation.</summary>
public sealed class Motion
{
    private Spring scale = new(1);
    private Spring squash = new(0);
    private Spring lift = new(0);
    private Spring fade = new(1);

    public bool isResting => scale.isResting && squash.isResting && lift.isResting && fade.isResting;

    /// <summary>Whether the object is drawn exactly as without animation.</summary>
    internal bool isPlain => isResting && scale.value == 1 && squash.value == 0 && lift.value == 0 && fade.value == 1;

    public float alpha => Math.Clamp(fade.value, 0, 1);

    /// <summary>Animates the object to this scale; 1 is its normal size.</summary>
    public void ScaleTo(float factor) => scale.target = factor;

    /// <summary>Raises the object to this height above its normal place.</summary>
    public void LiftTo(float height) => lift.target = -height;

    /// <summary>Squashes the object, as if held down by a finger.</summary>
    public void Press() => (scale.target, squash.target) = (Theme.pressedScale, 0.03f);

    /// <summary>Bounces back, with an extra push to overshoot.</summary>
    public void Release()
    {
        (scale.target, squash.target) = (1, 0);
        scale.velocity = MathF.Max(scale.velocity, Theme.releasePush);
    }

    /// <summary>A short hop to attract attention.</summary>
    public void Hop()
    {
        lift.velocity -= Theme.hopPush;
        squash.velocity -= Theme.releasePush;
    }

    /// <summary>Fades in, growing and rising slightly.</summary>
    public void Appear()
    {
        (scale.value, fade.value, lift.value) = (Theme.appearScale, 0, Theme.appearDrop);
        (scale.target, fade.target, lift.target) = (1, 1, 0);
    }

    public void Vanish() => (scale.target, fade.target) = (Theme.appearScale, 0);

    /// <summary>Jumps to the end of all animations.</summary>
    public void Finish()
    {
        scale.Finish();
        squash.Finish();
        lift.Finish();
        fade.Finish();
    }

    public void Step(float seconds)
    {
        scale.Step(seconds, Theme.stiffness, Theme.damping);
        squash.Step(seconds, Theme.stiffness, Theme.damping);
        lift.Step(seconds, Theme.stiffness, Theme.damping);
        fade.Step(seconds, Theme.stiffness, 1);
    }

    /// <summary>The transform with which the object is drawn. It scales around the middle of the rectangle.</summary>
    internal Transform2D Around(Rect rect)
    {
        var factor = new Vector2(scale.value + squash.value, scale.value - squash.value);
        var shift = rect.center - rect.center * factor;
        return new(factor.x, 0, 0, factor.y, shift.x, shift.y + lift.value);
    }
}
