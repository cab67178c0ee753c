using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Scene;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>A sign that hops over the roof of a building, to be seen from afar.</summary>
public sealed class RoofMark : HUDItem
{
    private const float Hop = 13, HopTime = 0.75f, Size = 0.7f;

    private static readonly TextStyle number = new(22, TextWeight.Black) { outline = 4, outlineColor = Theme.outline };

    private readonly GameplayComponent root;
    private readonly Point point;
    private readonly Sprite sign;
    private readonly Label amount;
    private Spring growth;
    private float time;

    public RoofMark(GameplayComponent root, Point point, string picture)
    {
        (this.root, this.point) = (root, point);
        depth = 1; // behind the numbers of all buildings
        sign = Add(new Sprite(root.pictures.Get(picture)) { pivot = new(0.5f, 1) });
        amount = Add(new Label { style = number, color = Theme.chalk });
        InitHUD(point, root.camera, new Vector2(0, point.visual.view.top));
    }

    public bool isShown { set => growth.target = value ? 1 : 0; }

    /// <summary>Stands beside the sign; 0 for nothing. It stays until the sign has gone.</summary>
    public int count
    {
        set
        {
            if (value > 0) amount.text = value.ToString();
            else if (growth.target > 0) amount.text = "";
        }
    }

    protected override void LateUpdate(float elapsed)
    {
        growth.Step(elapsed, 300, 0.45f);
        alpha = growth.value;
        if (alpha <= 0) return;
        offset = new(0, point.visual.view.top);
        base.LateUpdate(elapsed);
        position = new(position.x, MathF.Max(position.y, FindEdge() + Hop + Size * sign.picture!.size.y));
        time = (time + elapsed / HopTime) % 1;
        var height = 4 * time * (1 - time);
        var squash = 0.16f * MathF.Max(0, 1 - 5 * height); // where it touches the roof
        sign.owner = point.info.owner.info.GetPalette()!.startIconColor;
        sign.position = new(0, -Hop * height);
        amount.position = sign.position + new Vector2(34, -20);
        sign.scale = new Vector2(1 + squash, 1 - squash) * (Size * growth.value);
    }

    /// <summary>The upper one of what is seen of the land there: it can lie below the players bar.</summary>
    private float FindEdge() => root.hud?.playersPlace is { } bar && position.x > bar.xMin && position.x < bar.xMax ? bar.yMax : 0;
}
