using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>The ring around a selected building: it lies on the ground and turns, and the light inside comes and goes.</summary>
public sealed class SelectionComponent : Node
{
    private readonly BattleParametersInfo.Visual timing;
    private readonly Sprite main;
    private readonly Sprite innerBlink;
    private Spring growth = new(0);
    private float time;

    public SelectionComponent(Pictures pictures, BattleParametersInfo.Visual timing)
    {
        this.timing = timing;
        innerBlink = Add(new Sprite(pictures.Get("order/halo")));
        main = Add(new Sprite(pictures.Get("order/ring")));
    }

    public void SetShown(bool isShown) => growth.target = isShown ? 1 : 0;

    public void SetColor(Color color) => main.color = innerBlink.color = color;

    protected override void Update(float elapsed)
    {
        growth.Step(elapsed, Theme.stiffness / 2, Theme.damping);
        time += elapsed;
        (scale, alpha) = (new(growth.value, growth.value), float.Clamp(growth.value, 0, 1));
        angle = -360 * time / timing.rotatorDuration;
        innerBlink.alpha = MathF.Abs(time / timing.blinkDuration % 2 - 1);
    }
}
