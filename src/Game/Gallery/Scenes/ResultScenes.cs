/*
 * Sets up the result screens of battles and lessons with made-up outcomes, and returns a picture
 * of the map to stand behind them. Battle scenes describe a match with SampleMatchEnd and pass it
 * to Show, with a server answer if the match was played on a server; lessons go through EndLesson,
 * which needs only a map and an outcome. Scenes that need special player data set it before they
 * open the screen. Some scenes build on another one and then press a button or turn a page in the
 * window it has opened.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database.Map;
using VL2.Events.Scenes;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Notifications;
using VL2.Profiles;
using VL2.Quests;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Views.Ground;
using static VL2.Gallery.Scenes.SampleMatchEnd;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Gallery.Scenes;

/// <summary>The screens after a match.</summary>
[GalleryMoment(6)]
internal static class ResultScenes
{
    /// <summary>
    /// The result is passed as a function, so ShowToWinner decides when the match is built and the
    /// screen opened. Seat 0 is the local player's, so winner 0 is a victory.
    /// </summary>
    [GalleryScene("screens/result/victory")]
    public static Node Win(Pictures pictures)
        => MapScenes.ShowToWinner(() => Show(pictures, Describe("two-fords", winner: 0), new(AIComplexity.Hard, Seconds) { isFirst = true }));

    /// <summary>
    /// Seat 1 wins, so the local player in seat 0 loses. ReadTheStory also starts from this scene
    /// and needs its screen to be open.
    /// </summary>
    [GalleryScene("screens/result/defeat")]
    public static Node Lose(Pictures pictures) => Show(pictures, Describe("crown-hill", winner: 1));

    [GalleryScene("screens/result/four")]
    public static Node WinAgainstThree(Pictures pictures)
        => MapScenes.ShowToWinner(() => Show(pictures, Describe("frozen-ring", winner: 0), new(AIComplexity.Normal, Seconds) { isFastest = true }));

    /// <summary>
    /// With no winner, seats 0 and 1 are out while the later seats still last, so the player's
    /// defeat comes before the match is decided.
    /// </summary>
    [GalleryScene("screens/result/out")]
    public static Node LoseBeforeTheEnd(Pictures pictures) => Show(pictures, Describe("frozen-ring", winner: -1, told: LocalStatus.Defeat));

    /// <summary>A defeat in a match of eight players.</summary>
    [GalleryScene("screens/result/eight")]
    public static Node LoseAgainstSeven(Pictures pictures) => Show(pictures, Describe("eight-lanterns", winner: 4));

    /// <summary>
    /// A draw needs both arguments: winner -1 keeps win false for all seats, and LocalStatus.Draw
    /// keeps each of them from being marked as defeated.
    /// </summary>
    [GalleryScene("screens/result/draw")]
    public static Node EndInADraw(Pictures pictures) => Show(pictures, Describe("market-cross", winner: -1, told: LocalStatus.Draw));

    [GalleryScene("screens/result/teams")]
    public static Node WinTogether(Pictures pictures) => Show(pictures, Describe("market-cross", winner: 0, mode: Mode.COOP));

    /// <summary>
    /// Both of the first two seats get ids of local players, and the second of them wins.
    /// </summary>
    [GalleryScene("screens/result/friends/2")]
    public static Node WinAgainstAFriend(Pictures pictures) => Show(pictures, Describe("two-fords", winner: 1, people: 2));

    [GalleryScene("screens/result/friends/4")]
    public static Node WinAgainstTwoFriends(Pictures pictures) => Show(pictures, Describe("market-cross", winner: 0, mode: Mode.COOP, people: 4));

    [GalleryScene("screens/result/server/victory")]
    public static Node WinOnAServer(Pictures pictures)
    {
        // Signing in comes first, because Name and Answer read the player's data while the
        // arguments of Show are evaluated.
        AdvancedPlayer.SignIn().features.SetData(1 << (int)FeatureId.Season);
        return Show(pictures, Name(Describe("two-fords", winner: 0)), server: Answer(isVictory: true, experience: 50));
    }

    /// <summary>The first victory of a new player.</summary>
    [GalleryScene("screens/result/server/first")]
    public static Node WinForTheFirstTime(Pictures pictures)
    {
        MenuScenes.SignIn(exp: 0, heroes: 2, chests: 1);
        return Show(pictures, Name(Describe("valley/goose-green", winner: 0)), server: Answer(isVictory: true, experience: 50));
    }

    /// <summary>A victory with progress on several reward roads.</summary>
    [GalleryScene("screens/result/server/climb")]
    public static Node Climb(Pictures pictures)
    {
        // One step short of completion, 2 of 3, so the notice shows progress and not a finished
        // quest.
        var quest = new QuestsResponseTO.QuestTO { id = 1, clientId = 1, progress = 2, maxProgress = 3 };
        // Only scheduled here: the notice opens six seconds later, when ShowOnRoads has long put
        // up the result screen.
        Coroutines.RunWaitSeconds(() => WindowSystem.Show<NotificationScreen>(notice => notice.OnParametersPass(new NotificationQuest(quest))), 6);
        return ShowOnRoads(pictures, isVictory: true, league: (8, 5));
    }

    /// <summary>A hero who needs two more victories for the next league.</summary>
    [GalleryScene("screens/result/server/league")]
    public static Node ClimbInTheLeague(Pictures pictures)
        => Show(pictures, Name(Describe("two-fords", winner: 0)), server: Answer(isVictory: true, experience: 50, league: (8, 5)));

    /// <summary>A victory with progress in the league. The eight heroes leave less room for it.</summary>
    [GalleryScene("screens/result/server/eight")]
    public static Node ClimbAmongEight(Pictures pictures)
        => Show(pictures, Name(Describe("eight-lanterns", winner: 0)), server: Answer(isVictory: true, experience: 50, league: (8, 5)));

    /// <summary>The fifth victory in a row promotes the hero to the next league.</summary>
    [GalleryScene("screens/result/server/risen")]
    public static Node Rise(Pictures pictures) => ShowOnRoads(pictures, isVictory: true, league: (8, 21), hasRisen: true);

    /// <summary>A defeat that brings some progress, but ends the streak of victories.</summary>
    [GalleryScene("screens/result/server/lost")]
    public static Node LoseOnTheWay(Pictures pictures) => ShowOnRoads(pictures, isVictory: false, league: (8, 8));

    /// <summary>A victory that improves the player's place in a tournament.</summary>
    [GalleryScene("screens/result/server/tournament")]
    public static Node ClimbInATournament(Pictures pictures)
        => Show(pictures, Name(Describe("frozen-ring", winner: 0)), server: Answer(isVictory: true, experience: 50, tournament: (7, 4)));

    /// <summary>
    /// The match is the same as in the tournament scene; reaching a level rests on the 5000
    /// experience, a hundred times the usual 50.
    /// </summary>
    [GalleryScene("screens/result/server/level")]
    public static Node ReachALevel(Pictures pictures)
        => Show(pictures, Name(Describe("frozen-ring", winner: 0)), server: Answer(isVictory: true, experience: 5000));

    [GalleryScene("screens/result/server/defeat")]
    public static Node LoseOnAServer(Pictures pictures)
    {
        var match = Name(Describe("market-cross", winner: 1, mode: Mode.COOP));
        match.players[0].customRulesId = 1;
        // Has to be in place before Show opens the screen. The offer can be used once and holds
        // one chest.
        SocialUtils.player.availablePlacement =
        [
            new()
            {
                // The placement is named by the number of the enum member written as text, not by
                // the member's name.
                name = $"{(int)FreeUse.MatchChest}", countRemaining = 1,
                cargoes = [new() { type = (int)GiftType.Chest, chest = new() { id = 11, count = 1 } }],
            },
        ];
        return Show(pictures, match, server: Answer(isVictory: false, experience: 40));
    }

    /// <summary>
    /// An answer that has handled no data. It differs from null, which Show gets for matches
    /// without a server.
    /// </summary>
    [GalleryScene("screens/result/server/silent")]
    public static Node ShowNoResponse(Pictures pictures) => Show(pictures, Name(Describe("frozen-ring", winner: 2)), server: new());

    [GalleryScene("screens/result/story")]
    public static Node ReadTheStory(Pictures pictures)
    {
        // Lose has to run first, since Find can only return a screen that has been opened.
        var land = Lose(pictures);
        WindowSystem.Find<CompletedMatchScreen>()!.SwitchPage();
        return land;
    }

    [GalleryScene("screens/result/card")]
    public static Node LookAtSomebody(Pictures pictures)
    {
        // Opens the card alone, without the result screen, so it doesn't go through Show. Seat 2
        // is used because Name makes the second player a computer player, and its negative id is
        // then replaced.
        var match = Name(Describe("frozen-ring", winner: 0));
        match.players[2].userId = 7; // a real player, who has a profile
        match.players[2].customRulesId = 109; // special rules, as in the battle of an event
        match.players[2].gear = [new(10010, 0, 0), new(10112, 1, 2), new(510, 0, 5)];
        WindowSystem.Show<CompletedMatchPlayerInfoPopupScreen>(card => card.OnParametersPass(match, match.players[2]));
        return new MapPicture(pictures, MapScenes.Find("frozen-ring"));
    }

    [GalleryScene("screens/result/bags")]
    public static Node CompareBags(Pictures pictures)
    {
        var land = LookAtSomebody(pictures);
        // The button is recognised by its picture; First throws if no button in the current window
        // has that icon.
        WindowSystem.Current!.FindAllInChildren<ButtonComponent>().First(button => button.icon.picture == "icon/backpack").OnClick();
        return land;
    }

    [GalleryScene("screens/result/lesson")]
    public static Node Learn(Pictures pictures) => EndLesson(pictures, "lessons/half", LocalStatus.Victory);

    [GalleryScene("screens/result/lesson/last")]
    public static Node LearnTheLast(Pictures pictures) => EndLesson(pictures, "lessons/throne", LocalStatus.Victory);

    [GalleryScene("screens/result/lesson/lost")]
    public static Node LearnOnceMore(Pictures pictures) => EndLesson(pictures, "lessons/cast", LocalStatus.Defeat);

    /// <summary>
    /// Lessons have no PlayedMatch, so neither statistics nor a server answer reach this screen.
    /// </summary>
    private static Node EndLesson(Pictures pictures, string map, LocalStatus outcome)
    {
        WindowSystem.Show<LessonEndScreen>(screen => screen.OnParametersPass(MapScenes.Find(map), outcome));
        return new MapPicture(pictures, MapScenes.Find(map));
    }

    private static Node ShowOnRoads(Pictures pictures, bool isVictory, (int, int) league, bool hasRisen = false)
    {
        var player = AdvancedPlayer.SignIn();
        player.features.SetData(1 << (int)FeatureId.Season);
        // These totals must agree with Answer, which starts at 132 points and adds 10 for a
        // victory or 4 for a defeat.
        EventScenes.Describe(player, reached: isVictory ? 142 : 136, taken: 4);
        // Answer starts at a rating of 110, past the step at 100. A victory adds 12, and 122 is
        // still short of the step at 125.
        TrophyRoadManager.instance.SetData(new()
        {
            seasonRewards = [MakeStep(1, 100, new(Currency.Gold, 32)), MakeStep(2, 125, new(Currency.Gems, 5))],
        });
        SeasonPassManager.instance.SetData(new() { steps = [new() { points = 100, cargoFree = MakeCargo(new(Currency.Gold, 40)) }] });
        // Has to stay between filling and emptying the two managers, so that the screen is opened
        // while they hold the steps.
        var land = Show(pictures, Name(Describe("two-fords", winner: isVictory ? 0 : 1)),
            server: Answer(isVictory, experience: 50, league, hasRisen: hasRisen));
        TrophyRoadManager.instance.SetData(new()); // resets the data for other scenes
        SeasonPassManager.instance.SetData(new());
        return land;

        static TrophyRoadSeasonRewardTO MakeStep(int id, int rating, CurrencyTO reward)
            => new() { rating = rating, reward = new() { rewardId = id, items = [MakeCargo(reward)] } };

        static CargoTO MakeCargo(CurrencyTO currency) => new() { type = (int)GiftType.Currency, currency = currency };
    }

    /// <summary>
    /// Shared end of the battle scenes. victory is only given for wins against the computer that
    /// have a distinction to show, and server stays null for matches played without one.
    /// </summary>
    private static Node Show(Pictures pictures, PlayedMatch match, Victory? victory = null, MatchEndResponse? server = null)
    {
        // The second callback looks the screen up when it runs, so the screen must still be open
        // then.
        WindowSystem.Show<CompletedMatchScreen>(
            screen => screen.OnParametersPass(match, victory, server),
            _ => WindowSystem.Find<CompletedMatchScreen>()!.Hide());
        return new MapPicture(pictures, match.FindMap()!);
    }
}
