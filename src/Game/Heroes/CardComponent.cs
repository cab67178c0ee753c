using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>A skill card, as large as its place allows. Its frame tells how rare it is.</summary>
public sealed class CardComponent : WindowComponent, ISurface
{
    /// <summary>Its width beside its height, and shares of its height.</summary>
    private const float Aspect = 0.74f, Frame = 0.05f, Radius = 0.07f, Star = 0.36f;

    private static readonly Color[] metals = [Color.Parse("#d08a4e"), Color.Parse("#a9bccb"), Color.Parse("#ffc738")];

    private readonly HeroEquipSkillHeader card;
    private ButtonSurface? frame;
    private ParchmentSurface? sheet;

    public CardComponent(HeroEquipSkillHeader card)
    {
        this.card = card;
        layout = new LineLayout(true, 0);
        var skill = card.skill?.skillDescription;
        Add(new ImageComponent { picture = skill?.GetIconResource(IconSize.Large) ?? default }.Grow());
        Add(new TextComponent { role = TextRole.Heading, textAlign = TextAlign.Center, maxLines = 2, bestFit = true }).SetText(skill?.GetTitle() ?? default);
    }

    /// <summary>Only its back is seen, and that doesn't tell which card it is.</summary>
    public bool isFaceDown { get; set; }

    public Color ink => Theme.ink;
    public Color paleInk => Theme.paleInk;

    private Rect place
    {
        get
        {
            var height = MathF.Min(size.y, size.x / Aspect);
            return new(size.x / 2 - height * Aspect / 2, size.y / 2 - height / 2, height * Aspect, height);
        }
    }

    /// <summary>The colour of a frame.</summary>
    public static Color GetColor(CardRarity rarity) => metals[(int)rarity];

    protected override void ArrangeParts()
    {
        (frame, sheet) = (null, null);
        var room = place.Inset(place.height * (Frame + 0.04f));
        layout.Arrange(PlacedParts, room with { height = room.height - ButtonSurface.Lip });
    }

    protected override void Draw(Painter painter)
    {
        var (whole, radius) = (place, place.height * Radius);
        painter.Draw(frame ??= new(GetColor(card.rarity), radius, isDown: false), whole, Color.white);
        if (isFaceDown) DrawStar(painter, whole);
        else painter.Draw(sheet ??= new(Theme.parchment, radius * 0.7f), GetSheet(whole), Color.white);
    }

    protected override void DrawChildren(Painter painter)
    {
        if (!isFaceDown) base.DrawChildren(painter);
    }

    private static Rect GetSheet(Rect whole)
    {
        var inner = whole.Inset(whole.height * Frame);
        return inner with { height = inner.height - ButtonSurface.Lip };
    }

    private static void DrawStar(Painter painter, Rect whole)
    {
        var inner = GetSheet(whole);
        painter.Stroke(inner, Theme.outline.WithAlpha(0.35f), 4, whole.height * Radius * 0.7f);
        var width = whole.height * Star;
        painter.Draw(painter.pictures.Get("icon/star"), new(inner.center.x - width / 2, inner.center.y - width / 2, width, width), Color.white, Color.white);
    }
}
