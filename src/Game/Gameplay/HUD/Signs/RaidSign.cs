using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>Stands at the edge of the view where an army will come from outside, and says how many, and how soon.</summary>
internal sealed class RaidSign : Node
{
    private const float Margin = 46, PulseTime = 0.9f;

    /// <summary>A part of the whole way.</summary>
    private const float Step = 0.01f;

    private static readonly TextStyle number = new(24, TextWeight.Black) { outline = 4, outlineColor = Theme.outline };
    private static readonly Rect bar = new(-26, 32, 52, 11);

    private readonly GameplayComponent root;
    private readonly PointInfo source;
    private readonly PointInfo target;
    private readonly Sprite shield;
    private FillingBoard wait = new(Theme.accent, 0);
    private Spring growth = new() { target = 1 };
    private float time;

    public RaidSign(GameplayComponent root, PointInfo source, PointInfo target, int count)
    {
        (this.root, this.source, this.target) = (root, source, target);
        shield = Add(new Sprite(root.pictures.Get("sign/raid")) { owner = source.owner.info.GetPalette()!.flagColor });
        Add(new Label { text = count.ToString(), style = number, color = Theme.chalk, position = new(0, 21) });
    }

    /// <summary>How much of the time is over until they set out, from 0 to 1.</summary>
    public float progress { get; set; }

    /// <summary>They are on their way.</summary>
    public void Leave() => growth.target = 0;

    protected override void LateUpdate(float elapsed)
    {
        growth.Step(elapsed, 260, 0.5f);
        time += elapsed;
        scale = Vector2.one * growth.value;
        alpha = float.Clamp(growth.value, 0, 1);
        shield.scale = Vector2.one * (1 + 0.08f * MathF.Sin(time / PulseTime * MathF.Tau));
        position = FindPlace();
        if (growth.target == 0 && growth.value < 0.05f) Destroy();
    }

    protected override void Draw(Painter painter) => painter.Draw(wait = wait.Fill(Theme.accent, progress), bar, Color.white);

    /// <summary>Where they come into view, and no part of the interface covers them.</summary>
    private Vector2 FindPlace()
    {
        var camera = root.camera;
        var (from, to) = (camera.WorldToScreen(source.position), camera.WorldToScreen(target.position));
        var room = new Rect(0, camera.coveredAbove, root.size.x, root.size.y - camera.coveredAbove - camera.covered).Inset(Margin);
        var along = 0f;
        while (along < 1 && !room.Contains(Vector2.Lerp(from, to, along))) along += Step;
        return Vector2.Lerp(from, to, along);
    }
}
