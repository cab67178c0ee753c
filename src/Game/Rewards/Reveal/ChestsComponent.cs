using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Particles;
using Stage.Sounds;
using Stage.Windows;
using VL2.Views;

namespace VL2.Rewards;

/// <summary>
/// All chests that are opened together, side by side. Afterwards they sink out of the picture, and one thing after the other comes out of them.
/// </summary>
internal sealed class ChestsComponent : WindowComponent
{
    /// <summary>Shares of the screen's height.</summary>
    private const float LargestChest = 0.45f, Ground = 0.74f, SunkenGround = 1.5f, SunkenSize = 0.78f;

    /// <summary>Seconds in which all of them begin, in which they make room, and of the flash.</summary>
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

    /// <param name="shine">The colour of the best that is in them.</param>
    public ChestsComponent(ChestInfo[] chests, Color shine)
    {
        (this.chests, this.shine) = (chests, shine);
        emitter = Add(new Emitter(stars));
    }

    /// <summary>Seconds until all are open.</summary>
    public float openTime => ChestPose.TimeToBurst + ChestPose.BurstTime + (chests.Length - 1) * pause;

    private float pause => MathF.Min(0.22f, AllBegin / chests.Length);

    private float width => MathF.Min(size.y * LargestChest, size.x * 0.9f / chests.Length) * float.Lerp(1, SunkenSize, sunk);

    /// <summary>From 0 to 1: how far they have made room.</summary>
    private float sunk => Ease.InOutSine(float.Clamp(sunken / SinkTime, 0, 1));

    public void Open()
    {
        (opened, waited) = (0, MathF.Max(waited, ChestPose.FallTime));
        Sound.Play("reveal/shake");
    }

    /// <summary>Makes room for what was in them.</summary>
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
        var pose = opened < 0 ? ChestPose.Wait(waited, size.y) : open < 0 ? Pose.rest : ChestPose.Open(open);
        var shadow = painter.pictures.Get("effect/shadow");
        painter.Draw(shadow, new(feet.x - width * 0.6f, feet.y - width * 0.13f, width * 1.2f, width * 0.24f), Color.white, Color.white);
        DrawLight(painter, feet - new Vector2(0, width / 2), open);
        painter.Push(pose.Around(feet));
        var picture = isOpen ? chests[index].openedIconResource : chests[index].iconResource;
        painter.Draw(painter.pictures.Get(picture), new(feet.x - width / 2, feet.y - width, width, width), Color.white, Color.white);
        painter.Pop();
        if (isOpen) DrawFlash(painter, feet - new Vector2(0, width / 2), open - ChestPose.TimeToBurst);
    }

    /// <summary>It shines through all cracks, and for a held breath it is dark.</summary>
    private void DrawLight(Painter painter, Vector2 middle, float open)
    {
        var strength = open < 0 ? 0 : open < ChestPose.ShakeTime ? open / ChestPose.ShakeTime : open < ChestPose.TimeToBurst ? 0.15f : 1;
        painter.DrawGlow(middle, width * (0.7f + 0.6f * strength), shine.WithAlpha(strength));
    }

    private void DrawFlash(Painter painter, Vector2 middle, float seconds)
    {
        if (seconds > FlashTime) return;
        var grown = seconds / FlashTime;
        painter.DrawGlow(middle, width * (0.8f + 1.6f * grown), Color.white.WithAlpha(1 - grown));
    }

    /// <summary>The point on which a chest stands.</summary>
    private Vector2 FindFeet(int index)
        => new(size.x / 2 + (index - (chests.Length - 1) / 2f) * width * 1.06f, size.y * float.Lerp(Ground, SunkenGround, sunk));
}
