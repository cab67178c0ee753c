using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>Counts the toad's last bites over its head, so that players see in time that it will burst.</summary>
internal sealed class ToadCountdown : Node
{
    private const int LastBites = 10;

    /// <summary>The height of the number over the toad's feet, in map units, and how much it rises while the toad swells.</summary>
    private const float Height = 190, Rise = 50;

    private static readonly TextStyle style = new(38, TextWeight.Black) { outline = 6, outlineColor = Theme.outline };

    private readonly GameplayComponent root;
    private readonly Vector2 toad;
    private readonly Label number;
    private Spring growth = new(0);

    public ToadCountdown(GameplayComponent root, Vector2 toad)
    {
        (this.root, this.toad) = (root, toad);
        depth = Layers.AlarmDepth;
        number = Add(new Label { style = style, color = Theme.accent });
    }

    /// <summary>The number that is shown; null for none.</summary>
    public int? bites
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            growth.target = value == null ? 0 : 1;
            if (value == null) return;
            number.text = value.ToString()!;
            growth.velocity = 6;
        }
    }

    /// <summary>How much of the countdown has passed, from 0 to 1.</summary>
    public float progress => bites is { } left ? 1 - left / (LastBites + 1f) : 0;

    /// <summary>How many units the toad will still eat until it bursts, down to 0 while it is bursting; null while there are many.</summary>
    public static int? Find(Modules.Environment.Toad toad)
    {
        if (toad.values.explodeDelayTimer > 0) return 0;
        var left = toad.config.maxUnits - toad.values.unitsCount;
        return !toad.isExploding && left <= int.Min(LastBites, toad.config.maxUnits / 3) ? left : null;
    }

    protected override void LateUpdate(float elapsed)
    {
        growth.Step(elapsed, 260, 0.5f);
        scale = Vector2.one * MathF.Max(0, growth.value);
        position = root.camera.WorldToScreen(toad + new Vector2(0, Height + Rise * progress));
    }
}
