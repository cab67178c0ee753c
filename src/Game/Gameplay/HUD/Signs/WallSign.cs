using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Modules.DestructibleObjects;

namespace VL2.Gameplay.HUD;

/// <summary>How much a wall still bears. It is seen only as long as somebody shoots at it.</summary>
internal sealed class WallSign : HUDItem
{
    private const float ShownTime = 2.5f, FadeTime = 0.3f;

    private static readonly Rect bar = new(-32, 0, 64, 12);

    private readonly DestructibleObjectInfo wall;
    private FillingBoard stones = new(Theme.accent, 1);
    private float time;

    /// <param name="foot">The piece of the wall below which it stands.</param>
    public WallSign(GameplayComponent root, DestructibleObjectInfo wall, Node foot)
    {
        this.wall = wall;
        alpha = 0;
        InitHUD(foot, root.camera, new(0, -24));
    }

    /// <summary>The wall has been hit.</summary>
    public void Show() => time = ShownTime;

    protected override void LateUpdate(float elapsed)
    {
        time = MathF.Max(0, time - elapsed);
        alpha = wall.isStanding ? float.Clamp(time / FadeTime, 0, 1) : 0;
        if (alpha > 0) base.LateUpdate(elapsed);
    }

    protected override void Draw(Painter painter)
        => painter.Draw(stones = stones.Fill(Theme.accent, (float)wall.values.hp / wall.info.hp), bar, Color.white);
}
