using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Views;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>What lies on the ground around a building while the player points at it, selects it or sends units there.</summary>
public sealed class PointMark : Node
{
    private const float HaloSize = 1.25f, PulseTime = 0.5f, FadeTime = 0.1f;

    private readonly SelectionComponent selection;
    private readonly Sprite halo;
    private float time;

    public PointMark(Pictures pictures, PointInfo point)
    {
        this.point = point;
        position = point.position;
        scale = new(1, point.battle.parameters.world.aspectRatio); // it lies on the ground
        halo = Add(new Sprite(pictures.Get("order/halo")) { alpha = 0 });
        selection = Add(new SelectionComponent(pictures, point.battle.parameters.visual));
    }

    public PointInfo point { get; }

    /// <summary>Whose next order goes out from here, if anybody's.</summary>
    public Player? selectedBy { get; set; }

    /// <summary>A press would do something here.</summary>
    public bool isPointedAt { get; set; }

    /// <summary>The order that is being drawn leads here; in its colour.</summary>
    public Color? targetColor { get; set; }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        selection.SetShown(selectedBy != null);
        if (selectedBy != null) selection.SetColor(selectedBy.race.GetColors(selectedBy.info).selectionColor);
        if (targetColor is { } color) halo.color = color;
        else if (isPointedAt) halo.color = Color.white;
        var wanted = targetColor != null ? 1 : isPointedAt ? 0.55f : 0;
        halo.alpha += float.Clamp(wanted - halo.alpha, -elapsed / FadeTime, elapsed / FadeTime);
        var pulse = targetColor == null ? 0 : 0.08f * MathF.Sin(time / PulseTime * MathF.Tau);
        halo.scale = new(HaloSize + pulse, HaloSize + pulse);
    }
}
