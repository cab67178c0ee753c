using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.HeroLeagueTO;

namespace VL2.HeroLeagues.Scenes;

/// <summary>A hero league during the week, and the results at its end.</summary>
internal static class HeroLeagueScenes
{
    private const int Places = 30;

    [GalleryScene("screens/hero-league")]
    public static Node Open(Pictures pictures) => Open(pictures, ownPlace: 9);

    [GalleryScene("screens/hero-league/ladder")]
    public static Node ShowLadder(Pictures pictures)
    {
        var background = Open(pictures, ownPlace: 9);
        var sign = WindowSystem.Find<HeroLeagueScreen>()!.FindInChildren<LeagueGoalComponent>()!.FindInChildren<ButtonComponent>()!;
        Tips.Explain(sign, new LeagueLadderComponent(SocialUtils.player.heroes[0], current: 2));
        return background;
    }

    /// <summary>The ranking of a hero who hasn't fought this week.</summary>
    [GalleryScene("screens/hero-league/new")]
    public static Node OpenNew(Pictures pictures) => Open(pictures, ownPlace: 0);

    [GalleryScene("screens/hero-league/rival")]
    public static Node ShowRival(Pictures pictures)
    {
        var background = Open(pictures, ownPlace: 9);
        WindowSystem.Show<ComputerPlayerScreen>(screen =>
            screen.OnParametersPass(new(8, -3, "Belinka", default, 205), SocialUtils.player.heroes[0].info!, "HeroLeague|RivalTokens"));
        return background;
    }

    [GalleryScene("screens/hero-league/end")]
    public static Node EndWeek(Pictures pictures)
    {
        var menu = MenuScenes.OpenMain(pictures);
        AdvancedPlayer.SignIn(heroes: 8);
        foreach (var (index, hero) in SocialUtils.player.heroes.Index())
            hero.heroLeague.SetInfo(SocialUtils.player, new()
            {
                leagueId = index / 2,
                previousLeagueInfo = new()
                {
                    leagueId = index % 5,
                    isOfLastSeason = index % 2 == 0,
                    position = 1 + 4 * index,
                    tokens = 500 / (index + 1),
                    cargoes = [GiftKinds.Make(Currency.Gold, 120 / (index + 1)),
                        .. index < 2 ? [GiftKinds.Make(Currency.Gems, 3 - index)] : Array.Empty<CargoTO>()],
                },
            });
        WindowSystem.Show<LeagueResultsScreen>(screen => screen.OnParametersPass([.. SocialUtils.player.heroes]));
        return menu;
    }

    /// <summary>Defines the rules and rewards of the hero leagues.</summary>
    public static void TellTerms() => ServerTables.instance.heroLeagues.data = new()
    {
        leaguesInfo = [.. from league in Enumerable.Range(0, 5) from prize in new[] { (1, 1, 100), (2, 7, 60), (8, 15, 30), (16, Places, 15) }
            select new HeroLeaguesDivisionGroupsTO.HeroLeaguesDivisionGroupTO
            {
                leagueId = league, eloFrom = 150 * league, eloTo = league == 4 ? int.MaxValue : 150 * league + 149,
                fromPlace = prize.Item1, toPlace = prize.Item2, winStreak = 5,
                rewards = [GiftKinds.Make(Currency.Gold, prize.Item3),
                    .. prize.Item1 < 8 ? [GiftKinds.Make(Currency.Gems, 8 / (1 + prize.Item1))] : Array.Empty<CargoTO>()],
            }],
    };

    private static SceneBackground Open(Pictures pictures, int ownPlace)
    {
        AdvancedPlayer.SignIn(heroes: 8);
        TellTerms();
        foreach (var (index, hero) in SocialUtils.player.heroes.Index())
            hero.heroLeague.SetInfo(SocialUtils.player,
                new() { participants = index > 4 ? [] : [new() { userId = 1, position = index == 0 ? ownPlace : 5 * index - 2 }] });
        WindowSystem.Show<HeroLeagueScreen>(screen => screen.OnParametersPass(pictures, 1));
        WindowSystem.Find<HeroLeagueScreen>()!.Show(new()
        {
            leagueId = 2,
            participants = [.. Enumerable.Range(1, Places).Select(place => Describe(place, ownPlace))],
            secondsTimeRemaining = 3 * 24 * 3600 + 4 * 3600,
            nextWinTokens = 45,
            currentWinStreak = 3,
        });
        return new SceneBackground();
    }

    private static ParticipantUserInfoTO Describe(int place, int ownPlace) => new()
    {
        userId = place == ownPlace ? 1 : place % 6 == 2 ? place : -place,
        name = place == ownPlace ? SocialUtils.player.userName : Localization.Get("Gallery|Player", place),
        avatarIndex = 1 + place % 7,
        avatarBorderIndex = 1 + place % 3,
        leagueIndex = place % 4,
        heroId = 1,
        tokens = 520 - 17 * place,
        position = place,
        promoted = place % 9 == 4,
    };
}
