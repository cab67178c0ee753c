using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.HeroLeagues;

/// <summary>All leagues of heroes, the highest first, with the ratings that lead there. That of the hero is marked.</summary>
internal sealed class LeagueLadderComponent : WindowComponent
{
    private const float SignSize = 24;

    public LeagueLadderComponent(ProfileHero hero, int current)
    {
        layout = new LineLayout(true, Theme.smallGap);
        Add(new TextComponent()).SetText("HeroLeague|Begins", hero.eloRating);
        var risen = Add(new Group { layout = new LineLayout(false, Theme.smallGap) });
        risen.Add(new ImageComponent { picture = "icon/up" }.Size(SignSize, SignSize).Align(Align.Center));
        risen.Add(new TextComponent { role = TextRole.Small }.Grow().Align(Align.Center)).SetText("HeroLeague|Risen");
        foreach (var (league, from, to) in LeagueRows.FindLadder().Reverse())
        {
            var role = league == current ? TextRole.Strong : TextRole.Small;
            var line = Add(new Group { layout = new LineLayout(false, Theme.gap) });
            line.Add(new TextComponent { role = role }.Grow()).SetText(ProfileHeroLeague.GetTitle(league));
            line.Add(new TextComponent { role = role }).SetValue(to == int.MaxValue ? $"{from}+" : $"{from}\u2013{to}");
        }
    }
}
