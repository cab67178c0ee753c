using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>A skill card or a talent, scaled to the available space.</summary>
public sealed class CardComponent : WindowComponent, ISurface
{
    /// <summary>A card's width as a share of its height.</summary>
    public const float Aspect = 0.74f;

    /// <summary>Sizes as shares of a card's height.</summary>
    private const float Frame = 0.05f, Radius = 0.07f, Star = 0.36f, Drop = 0.2f, Title = 0.26f, Level = 0.1f, Icing = 0.028f;

    /// <summary>
    /// The size of the drop with the energy cost on cards without a name. These cards are small, so their cost needs a larger drop to be readable.
    /// </summary>
    private const float LargeDrop = 0.27f;

    /// <summary>The least height at which a card shows its name.</summary>
    public const float MinTitledHeight = 150;

    private static readonly Color[] metals = [Color.Parse("#d08a4e"), Color.Parse("#a9bccb"), Color.Parse("#ffc738")];
    private static readonly Color talentColor = Color.Parse("#a27be0"), gingerbread = Color.Parse("#a8632f"), icing = Color.Parse("#fff6e0");

    private readonly ImageComponent icon = new();
    private readonly TextComponent title;
    private readonly LevelDots dots = new();
    private DeckCard? card;
    private ButtonSurface? frame;
    private ParchmentSurface? sheet;
    private TextBlock? cost;

    /// <param name="titles">The titles of neighbouring cards. All of them get the same text size.</param>
    public CardComponent(SharedFontSize? titles = null)
    {
        title = new() { role = TextRole.Heading, textAlign = TextAlign.Center, bestFit = true, sharedFontSize = titles };
        layout = LineLayout.Column(0);
        Add(icon.Grow());
        Add(title);
    }

    /// <summary>Whether the card shows its back.</summary>
    public bool isFaceDown { get; set; }

    /// <summary>Whether the card shows its name.</summary>
    public bool isTitled => title.active;

    public Color ink => Theme.ink;
    public Color paleInk => Theme.paleInk;

    private Rect bounds
    {
        get
        {
            var height = MathF.Min(size.y, size.x / Aspect);
            return new(size.x / 2 - height * Aspect / 2, size.y / 2 - height / 2, height * Aspect, height);
        }
    }

    /// <summary>Returns the frame's colour for a rarity.</summary>
    /// <param name="rarity">The rarity; null for a talent.</param>
    public static Color GetColor(CardRarity? rarity) => rarity is { } known ? metals[(int)known] : talentColor;

    public void SetInfo(DeckCard card, CardState state)
    {
        this.card = card;
        frame = null;
        cost = null;
        dots.SetInfo(card, state);
        icon.colorMode = state.isMissing ? ColorMode.Grey : ColorMode.Normal;
        icon.picture = card.info.GetIconResource(IconSize.Large);
        title.SetText(card.info.GetTitle());
        title.maxLines = title.text.Contains(' ') ? 2 : 1; // keeps a single word on one line
    }

    /// <summary>Returns the level as text; empty if the card shows no level.</summary>
    public string DescribeLevel() => dots.Describe();

    /// <summary>Plays the animation for a new level.</summary>
    public void Celebrate()
    {
        dots.StartFlight();
        motion.Hop();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        dots.Update(elapsed);
    }

    protected override void ArrangeParts()
    {
        frame = null;
        sheet = null;
        cost = null;
        title.active = bounds.height >= MinTitledHeight;
        title.Height(bounds.height * Title); // so that the picture's size doesn't depend on the title's length
        var area = bounds.Inset(bounds.height * (Frame + 0.04f));
        ArrangeParts(area with { height = area.height - ButtonSurface.Lip });
    }

    protected override void Draw(Painter painter)
    {
        var (whole, radius) = (bounds, bounds.height * Radius);
        painter.Draw(frame ??= new(dots.state.isMissing ? Theme.disabled : dots.state.isBooster ? gingerbread : GetColor(card?.rarity), radius,
            isDown: false), whole, Color.white);
        if (isFaceDown) DrawStar(painter, whole);
        else painter.Draw(sheet ??= new(Theme.parchment, radius * 0.7f), GetSheet(whole), Color.white);
        if (dots.state is { isBooster: true, isMissing: false }) DrawIcing(painter, whole);
    }

    /// <summary>Draws icing on the frame of a booster.</summary>
    private static void DrawIcing(Painter painter, Rect whole)
    {
        var (side, path) = (whole.height * Icing, GetSheet(whole).Inset(-whole.height * Frame / 2));
        var (across, down) = ((int)(path.width / (side * 2)), (int)(path.height / (side * 2)));
        for (var i = 0; i <= across; i++) Drop((float)i / across, 0);
        for (var i = 1; i < down; i++) Drop(0, (float)i / down);

        void Drop(float x, float y)
        {
            foreach (var position in (Vector2[])[new(x, y), new(1 - x, 1 - y)])
                painter.Fill(new(path.x + path.width * position.x - side / 2, path.y + path.height * position.y - side / 2, side, side), icing,
                    side / 2);
        }
    }

    protected override void DrawChildren(Painter painter)
    {
        if (!isFaceDown) base.DrawChildren(painter);
    }

    protected override void DrawOver(Painter painter)
    {
        if (isFaceDown || card == null) return;
        var side = bounds.height * Drop;
        DrawCost(painter, ManaConversion.WriteCost(card.info.cost), isTitled ? side : bounds.height * LargeDrop);
        DrawSigns(painter, new(bounds.xMax - side, bounds.y - side * 0.2f, side * 1.2f, side * 1.2f));
        dots.Draw(painter, bounds, bounds.height * Level);
    }

    /// <summary>Draws the energy cost. Costs of several characters get a larger drop, so that the drop's edge stays visible.</summary>
    private void DrawCost(Painter painter, string number, float side)
    {
        var (drop, height) = number.Length > 1 ? (side * 1.4f, side * 0.54f) : (side * 1.2f, side * 0.62f);
        var at = new Rect(bounds.x + side * 0.4f - drop / 2, bounds.y + side * 0.4f - drop / 2, drop, drop);
        painter.Draw(painter.pictures.Get("icon/mana"), at, Color.white, Color.white);
        cost ??= Fonts.Layout(number, new TextStyle(height, TextWeight.Black) { outline = side * 0.11f, outlineColor = Theme.outline });
        painter.Draw(cost, at.center + new Vector2(0, drop * 0.1f) - cost.size / 2, Theme.chalk);
    }

    /// <summary>Draws the icon for a missing or new card in the corner, and smaller icons for other states below it.</summary>
    private void DrawSigns(Painter painter, Rect corner)
    {
        var sign = dots.state switch { { isMissing: true } => "icon/lock", { isNew: true } => "icon/new", _ => null };
        if (sign != null) painter.Draw(painter.pictures.Get(sign), corner, Color.white, Color.white);
        var small = new Rect(corner.x + corner.width * 0.2f, corner.yMax, corner.width * 0.8f, corner.width * 0.8f);
        foreach (var (isShown, picture) in (ReadOnlySpan<(bool, string)>)[(dots.state.isWanted, "icon/scroll"),
            (dots.state.isOnSale, "icon/stall"), (dots.state.isKept, "icon/shield")])
        {
            if (!isShown) continue;
            painter.Draw(painter.pictures.Get(picture), small, Color.white, Color.white);
            small = small with { y = small.yMax };
        }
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
        painter.Draw(painter.pictures.Get("icon/star"), new(inner.center.x - width / 2, inner.center.y - width / 2, width, width), Color.white,
            Color.white);
    }
}
