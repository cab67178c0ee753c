using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>Who plays on a map: the hero in the colour of their side, and their people. The seats of the player and their ally say so, and guests
/// can be sent away.</summary>
public sealed class SeatComponent : WindowComponent
{
    private readonly PortraitComponent portrait = new();
    private readonly TextComponent hero = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly TextComponent race = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly RelationComponent relation = new();
    private readonly CrossComponent cross = new();

    public SeatComponent(float portraitSize)
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(portrait.Size(portraitSize, portraitSize).Align(Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 2) }.Grow().Align(Align.Center));
        words.Add(hero);
        words.Add(race);
        words.Add(relation.Align(Align.Start));
        portrait.Add(cross.Margin((-8, -6, 0, 0)).Align(Align.Start, Align.Start));
    }

    /// <param name="sendAway">Only for guests.</param>
    public void SetSeat(Contender contender, Action? sendAway)
    {
        var info = HeroesManager.GetInfo(contender.player.user.hero.clientId)!;
        portrait.SetHero(HeroLook.Of(contender.player.user.hero)!, contender.seat.player!);
        hero.SetText(info.GetTitle());
        race.SetText(contender.seat.race!.GetTitle());
        relation.SetRelation(contender.relation);
        cross.active = sendAway != null;
        cross.press = sendAway;
        race.active = !relation.active;
    }
}
