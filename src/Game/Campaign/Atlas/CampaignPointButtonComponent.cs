using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;
using VL2.Managers;
using VL2.Views;

namespace VL2.Campaign;

/// <summary>
/// A map at its place on the land. Once it is won a house of the player's stands there, the finer the stronger those were who have been beaten. Others
/// show a sword or a lock.
/// </summary>
internal sealed class CampaignPointButtonComponent : ButtonComponent
{
    private const float Width = 170, FaceSize = 66, IconSize = 44, HouseSize = 92, UsualZoom = 0.35f;

    private static readonly ButtonSurface next = new(Theme.accent, Theme.buttonRadius, false),
        open = new(Theme.quiet, Theme.buttonRadius, false), closed = new(Theme.disabled, Theme.buttonRadius, false);

    private readonly StarsComponent stars = new();

    /// <summary>The player's colour in the battle.</summary>
    private readonly Color owner;
    private AIComplexity victory;

    public CampaignPointButtonComponent(int index, MapHeader map)
    {
        (this.index, kind, layout, padding) = (index, ButtonKind.Bare, new LineLayout(true, 0), default);
        var seat = map.GetFirstLocalNonBotPlayer()!;
        owner = SideColors.GetPlayerPalette(seat, own: seat)!.flagColor;
        label.role = TextRole.Badge;
        SetText(map.GetTitle());
        Add(stars.Align(Stage.Windows.Align.Center));
    }

    /// <summary>Its place in the campaign.</summary>
    public int index { get; }

    /// <summary>It can be won next.</summary>
    public bool isActive { get; private set; }

    public bool isComplete { get; private set; }

    /// <summary>There the campaign goes on.</summary>
    public bool isNext { get; set; }

    /// <summary>Its face lies where the map is.</summary>
    /// <param name="zoom">Of the land: where that is small, so are its places.</param>
    public void ArrangeAround(Vector2 place, float zoom)
    {
        var part = MathF.Min(1, zoom / UsualZoom);
        scale = Vector2.one * part;
        Arrange(new(place.x - Width / 2 * part, place.y - FaceSize / 2 * part, Width, Measure(new(Width, float.PositiveInfinity)).y));
    }

    public void SetInfo(bool isActive, AIComplexity victory)
    {
        (this.isActive, isComplete) = (isActive, victory != AIComplexity.Any);
        SetIcon(isComplete ? $"building/valefolk/house-{(int)victory}" : isActive ? "icon/sword" : "icon/lock");
        icon.ownerColor = owner;
        var size = isComplete ? HouseSize : IconSize;
        icon.Size(size, size).Margin((0, (FaceSize - size) / 2));
        label.active = isActive || isComplete;
        stars.active = isComplete;
        if (victory != this.victory) stars.SetVictory(victory); // or those that are just landing would be there at once
        this.victory = victory;
    }

    /// <summary>It has just been won, or won against stronger opponents: a house falls into place, and then its stars.</summary>
    public void Celebrate(AIComplexity before, AIComplexity victory)
    {
        SetInfo(false, victory);
        icon.motion.Appear();
        stars.Land(before, victory);
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (!isComplete) painter.Draw(isNext ? next : isActive ? open : closed, new((size.x - FaceSize) / 2, 0, FaceSize, FaceSize), Color.white);
    }
}
