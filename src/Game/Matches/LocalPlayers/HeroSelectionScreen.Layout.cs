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

    private HeroGridComponent sheet = null!;
    private ButtonComponent ready = null!;

    protected override void BuildLayout(Ui ui)
    {
        sheet = new HeroGridComponent(WindowSystem.isScreenLow ? LowFaceSize : FaceSize, people, hero => people[0].hero = hero);
        ready = ui.NextButton("Sofa|Ready");
        ui.Page("Sofa|Choose", ui.Panel(
            ui.Scroll(sheet.Align(Align.Center, Align.Center).Margin(Theme.gap)),
            ui.Row([.. people.Select(person => new ChosenHeroComponent(person).Grow())]),
            ready.Align(Align.Center))).Back(new BackButtonComponent());
    }
}

/// <summary>All heroes in a grid. A frame in each player's colour marks their choice.</summary>
internal sealed class HeroGridComponent : WindowComponent
{
    private const int FacesInRow = 4;
    private const float MarkWidth = 5, BadgeSize = 32;

    private readonly IReadOnlyList<Chooser> people;
    private readonly HeroPortraitComponent[] faces;

    /// <param name="press">Called when a hero is clicked or touched.</param>
    public HeroGridComponent(float faceSize, IReadOnlyList<Chooser> people, Action<HeroInfo> press)
    {
        this.people = people;
        layout = new GridLayout(faceSize, Theme.gap + MarkWidth * people.Count, FacesInRow);
        faces = [.. HeroesManager.GetItems().Select(AddFace)];

        HeroPortraitComponent AddFace(HeroInfo hero)
        {
            var face = Add(new HeroPortraitComponent(faceSize) { skipsNavigation = true }.Size(faceSize, faceSize));
            face.SetHero(hero);
            face.SetCallback(() => press(hero));
            return face;
        }
    }

    /// <summary>Returns the next hero in a direction, or the same hero at the edge of the grid.</summary>
    public HeroInfo FindNext(HeroInfo hero, Vector2 way)
    {
        var from = Array.Find(faces, face => face.hero == hero)!.position;
        return faces.Where(face => Vector2.Dot(face.position - from, way) > 1).MinBy(face => (face.position - from).magnitude)?.hero ?? hero;
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        foreach (var face in faces)
        {
            var around = 0f;
            foreach (var (place, person) in people.Index().Where(entry => entry.Item.hero == face.hero))
            {
                var mark = new Rect(face.position.x, face.position.y, face.size.x, face.size.y).Inset(-(around += MarkWidth));
                painter.Stroke(mark, person.color, MarkWidth, Theme.buttonRadius);
                DrawBadge(painter, person, place, new(place % 2 == 0 ? mark.xMin : mark.xMax, place < 2 ? mark.yMin : mark.yMax));
            }
        }
    }

    /// <summary>
    /// Draws a player's number, or a check mark if the player is ready. Each player has their own corner, so that the badges on one hero don't
    /// overlap.
    /// </summary>
    private static void DrawBadge(Painter painter, Chooser person, int place, Vector2 corner)
    {
        var badge = new Rect(corner.x - BadgeSize / 2, corner.y - BadgeSize / 2, BadgeSize, BadgeSize);
        painter.Fill(badge, person.color, BadgeSize / 2);
        painter.Stroke(badge, Theme.outline, 3, BadgeSize / 2);
        if (person.isReady)
        {
            painter.Draw(painter.pictures.Get("icon/check"), badge.Inset(4), Color.white, Color.white);
            return;
        }
        var number = Fonts.Layout($"{place + 1}", Theme.badge, float.PositiveInfinity);
        painter.Draw(number, corner - number.size / 2, Theme.chalk);
    }
}
