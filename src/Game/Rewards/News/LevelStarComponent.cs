using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>A star with the player's level, which rises before their eyes.</summary>
internal sealed class LevelStarComponent : WindowComponent
{
    private const float Largest = 170, ShareOfHeight = 0.24f, FirstLook = 0.35f;

    private readonly ImageComponent star = new() { picture = "icon/star" };
    private readonly TextComponent number = new() { role = TextRole.BigNumber, textAlign = TextAlign.Center };
    private readonly int level;
    private float toRise = FirstLook;

    public LevelStarComponent(int before, int level)
    {
        this.level = level;
        Add(star);
        Add(number.Align(Stage.Windows.Align.Center).Margin((0, 16, 0, 0))).SetValue(before);
    }

    public override Vector2 Measure(Vector2 available) => Vector2.one * MathF.Min(Largest, WindowSystem.screen.height * ShareOfHeight);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (toRise <= 0 || window?.state != WindowState.Shown) return;
        toRise -= Frame.UnscaledDeltaTime;
        if (toRise > 0) return;
        number.SetValue(level);
        star.motion.Hop();
        number.motion.Hop();
        Sound.Play("reward");
    }
}
