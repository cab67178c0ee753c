using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.UI.Components;

namespace VL2.UI.Maps;

/// <summary>Who plays on a map: the hero in the colour of their side, and their people.</summary>
public sealed class SeatComponent : WindowComponent
{
    private const float PortraitSize = 64;

    private readonly PortraitComponent portrait = new();
    private readonly TextComponent hero = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly TextComponent race = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly YouComponent you = new();

    public SeatComponent()
    {
        layout = new LineLayout(false, Theme.gap, Stage.Windows.Align.Center);
        Add(portrait.Size(PortraitSize, PortraitSize));
        var names = Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Stage.Windows.Align.Center));
        names.Add(hero);
        names.Add(race);
        Add(you.Align(Stage.Windows.Align.Center));
    }

    public void SetSeat(PlayerData seat, bool isMine)
    {
        portrait.SetHero(seat.hero!, seat.player!);
        hero.SetText(seat.hero!.GetTitle());
        race.SetText(seat.race!.GetTitle());
        you.active = isMine;
    }
}
