using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>The player's level, which rises before their eyes.</summary>
internal sealed class LevelStarComponent : WindowComponent
{
    private const float Largest = 210, FirstLook = 0.35f;

    /// <summary>In small windows what the level brings needs the room.</summary>
    private static float shareOfHeight => GainComponent.isRoomy ? 0.25f : 0.2f;

    private readonly LevelComponent star = new(TextRole.BigNumber);
    private readonly int level;
    private float toRise = FirstLook;

    public LevelStarComponent(int before, int level)
    {
        this.level = level;
        Add(star).SetLevel(before);
    }

    public override Vector2 Measure(Vector2 available) => Vector2.one * MathF.Min(Largest, WindowSystem.screen.height * shareOfHeight);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (toRise <= 0 || window?.state != WindowState.Shown) return;
        toRise -= Frame.UnscaledDeltaTime;
        if (toRise > 0) return;
        star.SetLevel(level);
        star.Celebrate();
    }
}
