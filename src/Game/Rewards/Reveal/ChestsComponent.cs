using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Particles;
using Stage.Sounds;
using Stage.Windows;
using VL2.Views;

namespace VL2.Rewards;

/// <summary>All chests that are opened together, side by side. After opening, they sink out of view to make room for their contents.</summary>
internal sealed class ChestsComponent : WindowComponent
{
    /// <summary>
    /// The maximum size of a chest, and the position of its base before and after sinking, relative to the screen's height. The last value is the
    /// scale of a sunken chest.
    /// </summary>
    private const float LargestChest = 0.45f, Ground = 0.74f, SunkenGround = 1.5f, SunkenSize = 0.78f;

    /// <summary>The time in seconds within which all chests start to open, and the duration of the sinking and of the flash.</summary>
    private const float AllBegin = 0.7f, SinkTime = 0.35f, FlashTime = 0.35f;

    private static readonly Spray stars = new("effect/star")
    {
        life = (0.7f, 1.3f), speed = (220, 680), direction = (-150, -30), scale = (0.8f, 2.2f), spin = (-300, 300),
        gravity = new(0, 900), colorOverLife = new(new(0, Color.white), new(0.7f, Color.white), new(1, Color.clear)),
    };

    private readonly ChestInfo[] chests;
    private readonly Color shine;
    private readonly Emitter emitter;
    private float waited, opened = -1, sunken = -1;
    private int burst;
    private bool hasLanded;

    /// <param name="shine">The colour of the most valuable reward in the chests.</param>
    public ChestsComponent(ChestInfo[] chests, Color shine)
    {
        (this.chests, this.shine) = (chests, shine);
        emitter = Add(new Emitter(stars));
    }

    /// <summary>Seconds from the beginning of the shaking until all chests are open.</summary>
    public float openTime => ChestPose.TimeToBurst + ChestPose.BurstTime + (chests.Length - 1) * pause;

    /// <summary>
    /// The lower edge of the text above the chests. The size of the chests is limited so that they don't touch the text while shaking.
    /// </summary>
    public float ceiling { get; set; }

    private float pause => MathF.Min(0.22f, AllBegin / chests.Length);

    private float width => MathF.Min(ChestPose.FitShaking(size.y * Ground - ceiling), MathF.Min(size.y * LargestChest, size.x * 0.9f / chests.Length))
        * float.Lerp(1, SunkenSize, sunk);

    /// <summary>How far the chests have sunk, from 0 to 1.</summary>
    private float sunk => Ease.InOutSine(float.Clamp(sunken / SinkTime, 0, 1));

    public void Open()
    {
        if (opened >= 0) return; // already opened, because the player has skipped ahead
        opened = 0;
        Sound.Play("reveal/shake");
    }

    /// <summary>Lets the chests sink, to make room for their contents.</summary>
    public void Sink() => (opened, sunken) = (MathF.Max(opened, openTime), 0);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var step = Frame.UnscaledDeltaTime;
        waited += step;
        if (opened >= 0) opened += step;
        if (sunken >= 0) sunken += step;
        if (!hasLanded && chests.Length > 0 && waited >= ChestPose.FallTime)
        {
            hasLanded = true;
            Sound.Play("reveal/land");
        }
        for (; burst < chests.Length && opened >= ChestPose.TimeToBurst + burst * pause; burst++)
        {
            emitter.Emit(26, FindFeet(burst) - new Vector2(0, width / 2));
            Sound.Play("reveal/burst");
        }
    }

    protected override void Draw(Painter painter)
    {
        for (var i = 0; i < chests.Length; i++) DrawChest(painter, i);
    }

    private void DrawChest(Painter painter, int index)
    {
        var (feet, open) = (FindFeet(index), opened - index * pause);
        var isOpen = open >= ChestPose.TimeToBurst;
        var pose = opened < 0 ? ChestPose.Fall(waited, size.y) : open < 0 ? Pose.rest : ChestPose.Open(open);
        painter.DrawShadow(new(feet.x - width * 0.6f, feet.y - width * 0.13f, width * 1.2f, width * 0.24f));
        DrawLight(painter, feet - new Vector2(0, width / 2), open);
        painter.Push(pose.Around(feet));
        var picture = isOpen ? chests[index].openedIconResource : chests[index].iconResource;
        painter.Draw(painter.pictures.Get(picture), new(feet.x - width / 2, feet.y - width, width, width), Color.white, Color.white);
        painter.Pop();
        if (isOpen) DrawFlash(painter, feet - new Vector2(0, width / 2), open - ChestPose.TimeToBurst);
    }

    /// <summary>Draws the light from inside the chest. It dims for a moment before the lid opens.</summary>
    private void DrawLight(Painter painter, Vector2 middle, float open)
    {
        var strength = open switch
        {
            < 0 => 0,
            < ChestPose.ShakeTime => open / ChestPose.ShakeTime,
            < ChestPose.TimeToBurst => 0.15f,
            _ => 1,
        };
        painter.DrawGlow(middle, width * (0.7f + 0.6f * strength), shine.WithAlpha(strength));
    }

    private void DrawFlash(Painter painter, Vector2 middle, float seconds)
    {
        if (seconds > FlashTime) return;
        var grown = seconds / FlashTime;
        painter.DrawGlow(middle, width * (0.8f + 1.6f * grown), Color.white.WithAlpha(1 - grown));
    }

    /// <summary>The position of the base of a chest.</summary>
    private Vector2 FindFeet(int index)
        => new(size.x / 2 + (index - (chests.Length - 1) / 2f) * width * 1.06f, size.y * float.Lerp(Ground, SunkenGround, sunk));
}

/// <summary>The poses of a chest over time: it falls, shakes, pauses and bursts open.</summary>
internal static class ChestPose
{
    public const float FallTime = 0.38f, ShakeTime = 0.85f, HushTime = 0.16f, BurstTime = 0.5f;

    /// <summary>Seconds from the beginning of the shaking until the lid opens.</summary>
    public const float TimeToBurst = ShakeTime + HushTime;

    private const float ShakeGrowth = 0.1f, ShakeLift = 14;

    /// <summary>The pose of a chest that falls and lands.</summary>
    public static Pose Fall(float seconds, float height)
    {
        if (seconds < FallTime) return Pose.Squashed(-0.12f, height * (1 - seconds * seconds / (FallTime * FallTime)));
        seconds -= FallTime;
        return Pose.Squashed(0.24f * MathF.Exp(-7 * seconds) * MathF.Cos(22 * seconds));
    }

    /// <summary>The largest size at which a shaking chest stays within this height.</summary>
    public static float FitShaking(float height) => (height - ShakeLift) / (1 + ShakeGrowth);

    /// <param name="seconds">Seconds since the chest started to shake.</param>
    public static Pose Open(float seconds)
    {
        if (seconds < ShakeTime)
        {
            var force = seconds / ShakeTime;
            var beat = MathF.Sin(seconds * (34 + 22 * force));
            return new(KX.Vector2.one * (1 + ShakeGrowth * force), beat * (2 + 7 * force), MathF.Abs(beat) * ShakeLift * force);
        }
        if (seconds < TimeToBurst) return Pose.Squashed(0.16f * MathF.Min(1, (seconds - ShakeTime) / 0.06f));
        seconds -= TimeToBurst;
        return seconds > 1 ? Pose.rest
            : Pose.Squashed(-0.34f * MathF.Exp(-6 * seconds) * MathF.Cos(16 * seconds), 60 * MathF.Max(0, MathF.Sin(seconds / BurstTime * MathF.PI)));
    }
}
