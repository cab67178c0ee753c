using KX;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A hero's rating, and the stars that it is worth. A press tells how to get the next one.</summary>
internal sealed class HeroRatingComponent : ButtonComponent
{
    private const float SignSize = 28, StarSize = 22;

    private static readonly Color hollow = Color.black.WithAlpha(0.35f);

    private readonly ListComponent stars = new()
    {
        template = () => new ImageComponent { picture = "icon/star" }.Size(StarSize, StarSize), layout = new LineLayout(false, 0), active = false,
    };
    private ProfileHero hero = null!;

    public HeroRatingComponent()
    {
        (kind, padding, box.minimum) = (ButtonKind.Bare, 0, new(0, SignSize));
        SetIcon("icon/cup");
        icon.Size(SignSize, SignSize);
        label.role = TextRole.Badge;
        Add(stars.Align(Align.Center));
        SetCallback(() => Tips.Explain(this, new TipComponent(hero, FindNextStar())));
    }

    /// <summary>The ratings with which heroes begin in the leagues of the week. Above each of them is a star.</summary>
    private static int[] starts
        => [.. (ServerTables.instance.heroLeagues.data.leaguesInfo ?? []).Select(group => group.eloFrom).Distinct().Order()];

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        SetValue($"{hero.eloRating}");
        var all = starts;
        stars.Fill<ImageComponent>(all.Length, (star, index) => star.color = all[index] < hero.eloRating ? Color.white : hollow);
        stars.active = all.Length > 0;
    }

    private int? FindNextStar() => starts.Cast<int?>().FirstOrDefault(start => start >= hero.eloRating);

    private sealed class TipComponent : WindowComponent
    {
        public TipComponent(ProfileHero hero, int? nextStar)
        {
            layout = new LineLayout(true, Theme.smallGap);
            Add(new TextComponent { role = TextRole.Strong }).SetText("Season|Rating", Localization.Write(hero.eloRating));
            Add(new RatingStakesComponent()).SetInfo(hero);
            Add(new TextComponent()).SetText(nextStar == null ? "Hero|AllStars" : "Hero|NextStar", nextStar);
            Add(new TextComponent()).SetText("Hero|WinsInRow", hero.heroLeague.data?.currentWinStreak ?? 0);
        }
    }
}
