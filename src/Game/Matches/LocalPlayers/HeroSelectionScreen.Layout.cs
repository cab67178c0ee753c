using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class HeroSelectionScreen
{
    private const float FaceSize = 150, LowFaceSize = 84;

    private HeroGridComponent grid = null!;
    private ButtonComponent ready = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        grid = new HeroGridComponent(WindowSystem.isScreenLow ? LowFaceSize : FaceSize, choosers, hero => choosers[0].hero = hero);
        ready = ui.NextButton("Sofa|Ready");
        ui.Page("Sofa|Choose", ui.Panel(
            ui.Scroll(grid.Align(Align.Center, Align.Center).Margin(Theme.gap)),
            ui.Row([.. choosers.Select(chooser => new ChosenHeroComponent(chooser).Grow())]),
            ready.Align(Align.Center))).Back(new BackButtonComponent());
    }
}

/// <summary>All heroes in a grid. A frame in each player's colour marks their choice.</summary>
internal sealed class HeroGridComponent : WindowComponent
{
    private const int FacesInRow = 4;
    private const float MarkWidth = 5, BadgeSize = 32;

    private readonly IReadOnlyList<Chooser> choosers;
    private readonly HeroPortraitComponent[] portraits;

    /// <param name="onPress">Called when a hero is clicked or touched.</param>
    public HeroGridComponent(float faceSize, IReadOnlyList<Chooser> choosers, Action<HeroInfo> onPress)
    {
        this.choosers = choosers;
        layout = new GridLayout(faceSize, Theme.gap + MarkWidth * choosers.Count, FacesInRow);
        portraits = [.. HeroesManager.GetItems().Select(AddPortrait)];

        HeroPortraitComponent AddPortrait(HeroInfo hero)
        {
            var portrait = Add(new HeroPortraitComponent(faceSize) { skipsNavigation = true }.Size(faceSize, faceSize));
            portrait.SetHero(hero);
            portrait.SetCallback(() => onPress(hero));
            return portrait;
        }
    }

    /// <summary>Returns the next hero in a direction, or the same hero at the edge of the grid.</summary>
    public HeroInfo FindNext(HeroInfo hero, Vector2 delta)
    {
        var from = Array.Find(portraits, portrait => portrait.hero == hero)!.position;
        return portraits.Where(portrait => Vector2.Dot(portrait.position - from, delta) > 1)
            .MinBy(portrait => (portrait.position - from).magnitude)?.hero ?? hero;
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        foreach (var portrait in portraits)
        {
            var around = 0f;
            foreach (var (place, chooser) in choosers.Index().Where(entry => entry.Item.hero == portrait.hero))
            {
                var mark = new Rect(portrait.position.x, portrait.position.y, portrait.size.x, portrait.size.y).Inset(-(around += MarkWidth));
                painter.Stroke(mark, chooser.color, MarkWidth, Theme.buttonRadius);
                DrawBadge(painter, chooser, place, new(place % 2 == 0 ? mark.xMin : mark.xMax, place < 2 ? mark.yMin : mark.yMax));
            }
        }
    }

    /// <summary>
    /// Draws a player's number, or a check mark if the player is ready. Each player has their own corner, so that the badges on one hero don't
    /// overlap.
    /// </summary>
    private static void DrawBadge(Painter painter, Chooser chooser, int place, Vector2 corner)
    {
        var badge = new Rect(corner.x - BadgeSize / 2, corner.y - BadgeSize / 2, BadgeSize, BadgeSize);
        painter.Fill(badge, chooser.color, BadgeSize / 2);
        painter.Stroke(badge, Theme.outline, 3, BadgeSize / 2);
        if (chooser.isReady)
        {
            painter.Draw(painter.pictures.Get("icon/check"), badge.Inset(4), Color.white, Color.white);
            return;
        }
        var number = Fonts.Layout($"{place + 1}", Theme.badge, float.PositiveInfinity);
        painter.Draw(number, corner - number.size / 2, Theme.chalk);
    }
}
