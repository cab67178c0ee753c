using KX;
using KX.Content;
using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>Beside a building: a skill that lies on it, in the colour of whoever has cast it, and how much of its time is left.</summary>
internal sealed class EffectSign : HUDItem
{
    private const int Corners = 32;
    private const float Radius = 16.75f, Width = 4;

    private readonly Ribbon timeLeft;
    private readonly Color owner;

    public EffectSign(GameplayComponent root, PictureId icon, Color owner, PointInfo point)
    {
        (this.owner, this.point) = (owner, point);
        Add(new Sprite(root.pictures.Get("sign/lasting")));
        Add(new Sprite(root.pictures.Get(icon)) { scale = new(0.55f, 0.55f) });
        timeLeft = Add(new Ribbon());
        InitHUD(root.points[point.index], root.camera, root.battle.parameters.effects.layout.startPosition);
        scale = new(0.75f, 0.75f);
    }

    public PointInfo point { get; }

    /// <summary>It goes with the first frame in which nobody asks for it.</summary>
    public bool isWanted { get; set; }

    /// <param name="part">From 1 to 0. The ring opens clockwise from the top.</param>
    public void ShowTimeLeft(float part)
    {
        timeLeft.Clear();
        for (var i = 0; i <= Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (1 - part * i / Corners));
            timeLeft.Add(new(sin * Radius, -cos * Radius), Width, owner);
        }
    }
}
