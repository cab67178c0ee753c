using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Scene;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>A mark that hops over the roof of a building, or beside the building if there is no room over the roof.</summary>
public sealed class RoofMark : HUDItem
{
    private const float Hop = 13, HopTime = 0.75f, Size = 0.7f, Quickness = 12;

    /// <summary>The horizontal distance from the centre of the building at which the mark hides no part of the building.</summary>
    private const float Beside = 58;

    /// <summary>How far a mark moves aside for another mark over the same roof.</summary>
    private const float SignWidth = 46;

    private static readonly TextStyle number = new(22, TextWeight.Black) { outline = 4, outlineColor = Theme.outline };

    private readonly Point point;
    private readonly RoofPlacement free;
    private readonly Sprite sign;
    private readonly Label amount;
    private Spring growth;
    private float time;

    /// <summary>The scale of the mark, reduced if there isn't enough room over the roof.</summary>
    private float fit = 1;

    /// <summary>The current offset from the roof to the mark, which smoothly becomes <see cref="aside"/>.</summary>
    private Vector2 shift;

    public RoofMark(GameplayComponent root, Point point, string picture)
    {
        (this.point, free) = (point, new(root, point));
        depth = 1; // behind the numbers of all buildings
        sign = Add(new Sprite(root.pictures.Get(picture)) { pivot = new(0.5f, 1) });
        amount = Add(new Label { style = number, color = Theme.chalk });
        InitHUD(point, root.camera, new Vector2(0, point.visual.view.top));
    }

    public bool isShown
    {
        get => growth.target > 0;
        set => growth.target = value ? 1 : 0;
    }

    /// <summary>Whether this mark moves aside for another mark over the same roof.</summary>
    public bool makesWay { private get; set; }

    /// <summary>The position of the roof on the map, above which the mark hops.</summary>
    public Vector2 roof => point.position + offset;

    /// <summary>The offset on the screen from the roof to the place that has been found for the mark.</summary>
    public Vector2 aside { get; private set; }

    /// <summary>The size of the area in which the mark hops, on the screen.</summary>
    public Vector2 room => fit * wanted;

    private Vector2 wanted => Size * sign.picture!.size + new Vector2(0, Hop);

    /// <summary>The number next to the mark; 0 for none. While the mark disappears, its last number stays visible.</summary>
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
        var isNew = alpha <= 0;
        alpha = growth.value;
        if (alpha <= 0) return;
        offset = new(0, point.visual.view.top);
        base.LateUpdate(elapsed);
        aside = FindPlace(position) - position;
        shift = Vector2.Lerp(shift, aside, isNew ? 1 : float.Min(1, Quickness * elapsed));
        position += shift;
        time = (time + elapsed / HopTime) % 1;
        var height = 4 * time * (1 - time);
        var squash = 0.16f * MathF.Max(0, 1 - 5 * height); // where it touches the roof
        sign.owner = point.info.owner.info.GetPalette()!.startIconColor;
        sign.position = new(0, -Hop * fit * height);
        amount.position = sign.position + new Vector2(shift.x < 0 ? -34 : 34, -20); // away from the building
        sign.scale = new Vector2(1 + squash, 1 - squash) * (Size * fit * growth.value);
    }

    private Vector2 FindPlace(Vector2 roof)
    {
        if (makesWay) roof.x -= SignWidth;
        var board = point.tips.board;
        var above = roof with { y = MathF.Min(roof.y, board?.yMin ?? roof.y) };
        fit = free.FindScale(above, wanted);
        return free.Find(above, room, fit * Beside, board);
    }
}
