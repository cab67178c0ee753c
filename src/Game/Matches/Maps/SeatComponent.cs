using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;
using VL2.Managers.Multiplayer;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>Who plays on a map: the hero in the colour of their side, and their people. The player's own seat says so.</summary>
public sealed class SeatComponent : WindowComponent
{
    private readonly PortraitComponent portrait = new();
    private readonly TextComponent hero = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly TextComponent race = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly YouComponent you = new();

    public SeatComponent(float portraitSize)
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(portrait.Size(portraitSize, portraitSize).Align(Stage.Windows.Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 2) }.Grow().Align(Stage.Windows.Align.Center));
        words.Add(hero);
        words.Add(race);
        words.Add(you.Align(Stage.Windows.Align.Start));
    }

    public void SetSeat(PlayerData seat, Matching.PlayerConnectionInfo player)
    {
        var info = HeroesManager.GetInfo(player.user.hero.clientId)!;
        portrait.SetHero(info, seat.player!);
        hero.SetText(info.GetTitle());
        race.SetText(seat.race!.GetTitle());
        (race.active, you.active) = (player.isBot, !player.isBot);
    }
}
