using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Heroes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.People;

/// <summary>A player's heroes: a large figure of one of them, and portraits to select another.</summary>
public sealed class HeroesComponent : WindowComponent
{
    private const float MinFigureSize = 170, PortraitSize = 54, BadgeSize = 46;

    private readonly HeroViewComponent figure = new() { applyGrayscale = false };
    private readonly ImageComponent rank = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent level = new() { role = TextRole.Small, maxLines = 1, bestFit = true },
        league = new() { role = TextRole.Small, maxLines = 1, bestFit = true };

    private readonly Group contest = new() { layout = LineLayout.Row(Theme.smallGap) };
    private readonly TextComponent rating = new() { role = TextRole.Number };
    private readonly ListComponent faces = new()
    {
        template = () => new HeroPortraitComponent(PortraitSize), layout = new FlowLayout(Theme.smallGap),
    };
    private readonly HeroesListSortingComponent sorting;

    /// <summary>Opens the hero's gear.</summary>
    private readonly ButtonComponent bag = new() { meaning = "Bag|Title" };
    private ProfileHero[] heroes = [];

    /// <summary>Whether ranks and ratings are shown.</summary>
    private bool showsRatings;

    public HeroesComponent()
    {
        layout = LineLayout.Column(-12); // the figure stands behind the panel
        Add(figure.MinHeight(MinFigureSize).Grow());
        var panel = Add(new PanelComponent { layout = LineLayout.Column(Theme.smallGap), padding = (Theme.gap, 12) });
        var who = panel.Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        who.Add(rank.Size(BadgeSize, BadgeSize).Align(Align.Center));
        var texts = who.Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(title);
        texts.Add(level);
        texts.Add(league);
        who.Add(contest.Align(Align.Center));
        contest.Add(new ImageComponent { picture = "icon/cup", purpose = () => ("Resource|Rating", "Hero|RatingText") }
            .Size(34, 34).Align(Align.Center));
        contest.Add(rating.Align(Align.Center));
        panel.Add(faces);
        var buttons = panel.Add(new Group { layout = LineLayout.Row(Theme.smallGap) }.Align(Align.Center));
        buttons.Add(sorting = new(Sort));
        buttons.Add(bag).SetIcon("icon/backpack");
    }

    /// <summary>The selected hero; null if none is selected, which stands for all heroes together.</summary>
    public ProfileHero? chosen { get; private set; }

    /// <summary>Raised when a hero is selected, or when the selection is removed.</summary>
    public event Action? Changed;

    public void SetInfo(UserProfile profile)
    {
        showsRatings = profile.knowsRating;
        bag.SetCallback(() => GearComparisonScreen.Open(profile, chosen ?? heroes[0]));
        heroes = [.. profile.heroes.Where(hero => hero.CanPlay() && hero.info != null)];
        active = heroes.Length > 0;
        sorting.active = heroes.Length > 1 && showsRatings;
        if (active) Sort();
    }

    private void Sort()
    {
        heroes = [.. heroes.OrderByDescending(hero => hero.Count(HeroesListSortingComponent.mode)).ThenByDescending(hero => hero.gamesCount)];
        Show();
    }

    /// <summary>Shows the selected hero, or the first one in the current order if none is selected.</summary>
    private void Show()
    {
        var hero = chosen ?? heroes[0];
        figure.SetInfo(hero.info!, hero.skin);
        title.SetText(hero.info!.GetTitle());
        level.SetText("Hero|Level", hero.level);
        ShowLeague(hero.heroLeague);
        rank.picture = $"rank/{hero.rank}";
        rating.SetValue(hero.eloRating);
        rank.active = contest.active = showsRatings;
        bag.active = hero.heroInventory.worn.Any() && SocialUtils.player.knowsGear;
        faces.Fill<HeroPortraitComponent>(heroes.Length, (portrait, index) =>
        {
            portrait.SetHero(heroes[index].info!, heroes[index].skin);
            portrait.isChosen = heroes[index] == chosen;
            if (showsRatings) portrait.SetGrowth(heroes[index].Count(HeroesListSortingComponent.mode), canGrow: false);
            portrait.SetCallback(() => Choose(heroes[index]));
        });
    }

    /// <summary>Shows the hero's weekly league, with the hero's place in it if there is one.</summary>
    private void ShowLeague(ProfileHeroLeague contest)
    {
        league.active = contest.data != null && FeaturesManager.IsAvailable(FeatureId.HeroLeagues);
        if (contest.data is not { } data) return;
        var title = ProfileHeroLeague.GetTitle(data.leagueId);
        if (contest.myPosition == 0) league.SetText(title);
        else league.SetText("Profile|HeroLeague", title, contest.myPosition);
    }

    /// <summary>Selects a hero. Pressing the selected hero again removes the selection.</summary>
    private void Choose(ProfileHero hero)
    {
        chosen = hero == chosen ? null : hero;
        Show();
        Changed?.Invoke();
    }
}

/// <summary>Shows the sort order of the heroes. Pressing it switches to the next order.</summary>
internal sealed class HeroesListSortingComponent : ButtonComponent
{
    public HeroesListSortingComponent(Action onChange)
    {
        label.role = TextRole.Badge;
        SetIcon("icon/down");
        ShowMode();
        SetCallback(() =>
        {
            mode = (SortingMode)(((int)mode + 1) % Enum.GetValues<SortingMode>().Length);
            ShowMode();
            onChange();
        });
    }

    /// <summary>The sort order. It is shared by all profiles, which makes them easier to compare.</summary>
    public static SortingMode mode { get; private set; }

    private void ShowMode() => SetText($"Leaderboard|Heroes|Sorting|{mode}");
}
