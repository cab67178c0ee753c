using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Scene;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>How many units are in a building, to be read at every zoom.</summary>
public sealed class GameplayHUDComponent : HUDItem
{
    private static readonly TextStyle number = new(24, TextWeight.Black) { outline = 4, outlineColor = Theme.outline };

    private readonly Point point;
    private readonly Label count;

    public GameplayHUDComponent(GameplayComponent root, Point point)
    {
        this.point = point;
        count = Add(new Label { style = number, color = Theme.chalk });
        InitHUD(point, root.camera, new Vector2(0, -46));
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        count.text = $"{(int)point.info.GetValue()}";
    }
}
