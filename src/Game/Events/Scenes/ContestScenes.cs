/*
 * Builds gallery scenes from made-up data for a race and a tournament, both running and finished.
 * The running ones go through Show, which signs in, gives progress and rules the same event
 * number, stores them in the player and opens the event. The end scenes open the main menu and
 * then show ContestEndScreen with its parameters passed directly. They share the prizes and the
 * ladder from MakeLadder, so the player keeps the same place.
 */
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using VL2.Events.Contests;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;
using static VL2.ServerApi.ChallengesTO;
using static VL2.ServerApi.ChallengesTO.ChallengeRaceTO;

namespace VL2.Events.Scenes;

/// <summary>A race and a tournament, while they are active and after their end.</summary>
internal static class ContestScenes
{
    /// <summary>
    /// OwnPlace must lie within 1 to Places, or the ladder has no row for the player. At 7 it falls
    /// past the prize for the top 5, so the end scenes give prizes[2].
    /// </summary>
    private const int Number = 121, Places = 20, OwnPlace = 7;

    private static readonly RaceRewardTO[] prizes =
    [
        new() { topNumber = 1, rewards = [GiftKinds.Make(Currency.Gold, 200), GiftKinds.Make(Currency.Gems, 5)] },
        new() { topNumber = 5, rewards = [GiftKinds.Make(Currency.Gold, 120)] },
        new() { topNumber = Places, rewards = [GiftKinds.Make(Currency.Gold, 40)] },
    ];

    /// <summary>
    /// A race carries its ladder and prizes in the progress, whereas the tournament keeps its
    /// results in the rules and passes empty progress.
    /// </summary>
    [GalleryScene("screens/event/race")]
    public static Node ShowRace(Pictures pictures)
        => Show(pictures, new() { challengeRace = new() { ladder = MakeLadder(), rewards = prizes } },
            new() { name = "Kites", picture = "event/kites", color = "#4a8a9a" });

    [GalleryScene("screens/event/tournament")]
    public static Node ShowTournament(Pictures pictures) => Show(pictures, new(), new()
    {
        name = "Meadow", picture = "event/tournament", color = "#5a7a3a", battle = new() { rules = [101] },
        dailyTournament = new()
        {
            day = 2, dailyTournamentEndsSec = 30000, battles = 5, best = 3, scores = [112, 20, 131], dailyTop = MakeSteps(), allTimeTop = MakeSteps(),
        },
    });

    /// <summary>The tournament with the tooltip that explains its rules.</summary>
    [GalleryScene("screens/event/tournament/rules")]
    public static Node ShowRules(Pictures pictures)
    {
        // The screen must be open before Find looks for it, since a missing screen or button would
        // throw here.
        var land = ShowTournament(pictures);
        WindowSystem.Find<CustomEventScreen>()!.Get<InfoButtonComponent>()!.OnClick();
        return land;
    }

    [GalleryScene("screens/event/race-end")]
    public static Node ShowEnd(Pictures pictures)
    {
        var menu = MenuScenes.OpenMain(pictures);
        WindowSystem.Show<ContestEndScreen>(screen => screen.OnParametersPass(new()
        {
            name = "Kites", picture = "event/kites", position = OwnPlace, rewards = prizes, topPlayers = MakeLadder(),
            drops = [new() { slots = prizes[2].rewards }],
        }));
        return menu;
    }

    /// <summary>The results of the whole tournament.</summary>
    [GalleryScene("screens/event/tournament-end")]
    public static Node ShowEndOfAllDays(Pictures pictures)
    {
        var menu = MenuScenes.OpenMain(pictures);
        WindowSystem.Show<ContestEndScreen>(screen => screen.OnParametersPass(new()
        {
            name = "Meadow", picture = "event/tournament", isTournament = true, position = OwnPlace, rewards = prizes, topPlayers = MakeLadder(),
            drops = [new() { slots = prizes[2].rewards }],
        }));
        return menu;
    }

    private static Node Show(Pictures pictures, ChallengeTO progress, ChallengesResponseTO.ChallengeItemTO rules)
    {
        AccountScenes.SignIn();
        (progress.id, progress.seasonId) = (Number, 15);
        (progress.phase, progress.sec) = ((int)ChallengePhase.Active, 2 * 86400 + 30000);
        (rules.id, rules.seasonId) = (Number, 15);
        rules.pointsForVictory = 10;
        // Both objects go into the player before the event opens by its number, and they carry the
        // same id and seasonId.
        SocialUtils.player.challenges.SetInfo(new() { items = [progress] });
        SocialUtils.player.SetEvents([rules]);
        return EventScenes.Open(pictures, Number);
    }

    /// <summary>
    /// Scores fall by 16 a place, from 324 at the first to 20 at the twentieth; from place 22 on
    /// they would be negative. User ids are 1 for the player, positive at places 2, 6, 10, 14 and
    /// 18, and negative elsewhere, so place 3 has -3.
    /// </summary>
    private static RacePlayerTO[] MakeLadder() => [.. Enumerable.Range(1, Places).Select(place => new RacePlayerTO
    {
        userId = place == OwnPlace ? 1 : place % 4 == 2 ? place : -place,
        name = place == OwnPlace ? SocialUtils.player.userName : Localization.Get("Gallery|Player", place),
        avatarIndex = 1 + place % 7, avatarBorderIndex = 1 + place % 3, position = place, progress = 340 - 16 * place,
    })];

    /// <summary>
    /// Puts one reward row before the 20 score rows, which makes 21 steps; each step has either a
    /// reward or a score.
    /// </summary>
    private static DailyTournamentTO.StepTO[] MakeSteps() =>
    [
        new() { reward = new() { from = 1, to = 1, rewards = prizes[0].rewards } },
        .. MakeLadder().Select(person => new DailyTournamentTO.StepTO
        {
            score = new()
            {
                userId = person.userId, name = person.name, place = person.position, rating = person.progress, avatarIndex = person.avatarIndex,
                avatarBorderIndex = person.avatarBorderIndex,
            },
        }),
    ];
}
