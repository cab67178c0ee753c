/*
 * Shows an event with hero trials and a graph of rewards, a second event whose graph has a pass,
 * and the page of a hero who is a prize. Open builds the trials for a phase, Make turns arrays of
 * rewards into a graph, and Describe stores progress and rules in the player before the window
 * opens. The remaining scenes start from Show and add a dialog, change the goods or turn to
 * another page.
 */
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Events.Goods;
using VL2.Events.Graphs;
using VL2.Events.Trials;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Heroes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO.HeroChallengesTO;

namespace VL2.Events.Scenes;

/// <summary>Hero trials in all states, and graphs of rewards.</summary>
internal static class TrialScenes
{
    /// <summary>
    /// Stage and Map are the ids of two separate events. Judge is the hero at the end of ways and
    /// the one whose page ShowHero opens.
    /// </summary>
    private const int Stage = 130, Map = 131, Judge = 8;

    /// <summary>
    /// Each row is a level of the graph. The third reward of a level is the one that needs the
    /// pass, so its position in the row matters.
    /// </summary>
    private static readonly (GiftType type, int id, int value, int points)[][] tunnels =
    [
        [(GiftType.Gold, 0, 40, 10), (GiftType.Card, 0, 5, 15), (GiftType.Gold, 0, 60, 10)],
        [(GiftType.Gems, 0, 2, 20), (GiftType.Runes, 0, 10, 25), (GiftType.Card, 0, 10, 15)],
        [(GiftType.Chest, 12, 1, 35), (GiftType.Gold, 0, 80, 35), (GiftType.Chest, 12, 1, 20)],
        [(GiftType.Gold, 0, 60, 45), (GiftType.Gems, 0, 3, 45), (GiftType.Soul, 0, 10, 25)],
        [(GiftType.Chest, 13, 1, 60), (GiftType.Border, 11, 1, 60), (GiftType.Chest, 13, 1, 30)],
    ];

    /// <summary>
    /// A graph without a pass. Its levels have one or two rewards, and the hero alone forms the
    /// last one, so the ids run from 0 to 9.
    /// </summary>
    private static readonly (GiftType type, int id, int value, int points)[][] ways =
    [
        [(GiftType.Gold, 0, 40, 10)],
        [(GiftType.Card, 0, 5, 15), (GiftType.Soul, 0, 5, 15)],
        [(GiftType.Gold, 0, 60, 20), (GiftType.Gems, 0, 2, 20)],
        [(GiftType.Chest, 12, 1, 25), (GiftType.Avatar, 104, 1, 25)],
        [(GiftType.Gold, 0, 80, 30), (GiftType.Gems, 0, 3, 30)],
        [(GiftType.Hero, Judge, 1, 50)],
    ];

    [GalleryScene("screens/event/trials")]
    public static Node Show(Pictures pictures) => Open(pictures, ChallengePhase.Active);

    [GalleryScene("screens/event/trials/soon")]
    public static Node ShowSoon(Pictures pictures) => Open(pictures, ChallengePhase.Soon);

    /// <summary>An event that is over, with rewards that can still be taken.</summary>
    [GalleryScene("screens/event/trials/over")]
    public static Node ShowOver(Pictures pictures) => Open(pictures, ChallengePhase.Finished);

    /// <summary>The confirmation before a player with victories restarts a trial.</summary>
    [GalleryScene("screens/event/trials/anew")]
    public static Node AskAnew(Pictures pictures)
    {
        var land = Show(pictures);
        // First throws when nothing matches, so the list in Open has to keep a trial that has
        // victories and can be restarted.
        var trial = HeroTrial.GetAll(CurrentEvent.Find(Stage)!).First(trial => trial.canRestart && trial.data.wins > 0);
        WindowSystem.Show<ResetHeroChallengeScreen>(screen => screen.OnParametersPass(trial));
        return land;
    }

    /// <summary>The shop of an event with trials, which sells points.</summary>
    [GalleryScene("screens/event/trials/points")]
    public static Node ShowPoints(Pictures pictures)
    {
        var land = Show(pictures);
        var rules = CurrentEvent.Find(Stage)!.rules;
        // The first offer shows a usual price of 7 gems beside its 5; the second leaves it at
        // zero.
        rules.goods = [Sell(points: 15, gems: 5, usual: 7), Sell(points: 40, gems: 20)];
        SocialUtils.player.SetEvents([rules]);
        EventScenes.Turn<EventShopPage>();
        return land;
    }

    [GalleryScene("screens/event/graph")]
    public static Node ShowGraph(Pictures pictures)
    {
        var land = Show(pictures);
        EventScenes.Turn<GraphPage>();
        return land;
    }

    /// <summary>A graph in which some rewards require a pass.</summary>
    [GalleryScene("screens/event/graph/pass")]
    public static Node ShowPass(Pictures pictures)
    {
        AccountScenes.SignIn();
        // The ids 0, 1 and 3 are the first two rewards of level 0 and the first of level 1, none
        // of which needs the pass.
        Describe(new()
        {
            id = Map, name = "TreasureMap", picture = "event/treasure-map", color = "#4f7a5a", seasonId = 15, graph = Make(tunnels, [0, 1, 3]),
            pass = new() { id = 4000 + Map, price = new CostResources(gold: 0, gems: 60).ToCostArray() },
        }, ChallengePhase.Active, points: 40);
        return EventScenes.Open(pictures, Map);
    }

    /// <summary>The page of a hero who can be won in an event.</summary>
    [GalleryScene("screens/hero/missing/event")]
    public static Node ShowHero(Pictures pictures)
    {
        AdvancedPlayer.SignIn();
        SocialUtils.player.challenges.SetInfo(new()
        {
            items = [new() { id = Stage, phase = (int)ChallengePhase.Active, seasonId = 15, sec = 200_000 }],
        });
        WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, Judge));
        return new SceneBackground();
    }

    private static Node Open(Pictures pictures, ChallengePhase phase)
    {
        AccountScenes.SignIn();
        // A finished event counts as begun, so it shows the same fights and taken rewards as an
        // active one.
        var hasBegun = phase != ChallengePhase.Soon;
        // Before the start all seven trials wait, and whole-number division opens them in pairs a
        // day apart. Heroes 1 and 2 wait 289,200 seconds, exactly the time that Describe gives the
        // event, heroes 3 and 4 wait 375,600, and hero 7 comes alone at 548,400.
        Describe(new()
        {
            id = Stage, name = "OpenStage", picture = "event/open-stage", color = "#8c3a52", seasonId = 15,
            graph = Make(ways, hasBegun ? [0, 2] : []),
            battle = new() { rules = [116] },
            heroChallenges = new()
            {
                maxGames = 3, rewards = [new() { wins = 1, points = 10 }, new() { wins = 2, points = 15 }, new() { wins = 3, points = 25 }],
                items = hasBegun
                    ? [Fight(1, 0, 0), Fight(2, 3, 1, again: 0), Fight(3, 3, 2, again: 5, victory: 10), Fight(4, 3, 1, again: 5), Fight(5, 3, 3),
                        Fight(6, 2, 1, again: 5), Fight(7, 0, 0, wait: 30_000)]
                    : [.. Enumerable.Range(1, 7).Select(hero => Fight(hero, 0, 0, wait: 289_200 + (hero - 1) / 2 * 86_400))],
            },
        }, phase, hasBegun ? 38 : 0);
        return EventScenes.Open(pictures, Stage);
    }

    /// <summary>
    /// Progress takes its id and season from the rules, so the two cannot drift apart.
    /// </summary>
    private static void Describe(ChallengeItemTO rules, ChallengePhase phase, int points)
    {
        SocialUtils.player.challenges.SetInfo(new()
        {
            items = [new() { id = rules.id, phase = (int)phase, seasonId = rules.seasonId, sec = 3 * 86400 + 30000, points = points }],
        });
        SocialUtils.player.SetEvents([rules]);
    }

    private static ProductTO Sell(int points, int gems, int usual = 0) => new()
    {
        content = [CraftManager.MakeCargo(GiftType.ChallengePoint, Stage, points)], left = 1, price = new CostResources(0, gems).ToCostArray(),
        oldPrice = new CostResources(0, usual).ToCostArray(),
    };

    /// <summary>
    /// Rewards count as taken for every victory, since taken equals wins. Fight(3, 3, 2, again: 5,
    /// victory: 10) is hero 3 with all three games played, two won, a restart for 5 gems and a
    /// victory for 10.
    /// </summary>
    private static HeroChallengeTO Fight(int hero, int games, int wins, int again = 0, int victory = 0, int wait = 0)
        => new() { heroId = hero, secs = wait, games = games, wins = wins, taken = wins, resetPriceGems = again, victoryPriceGems = victory };

    /// <param name="taken">The ids of the rewards that the player has taken.</param>
    private static GraphTO Make((GiftType type, int id, int value, int points)[][] levels, int[] taken)
    {
        // One counter runs through all levels, so ids continue from level to level: the third
        // level of tunnels starts at 6. It is raised in the last assignment of each node, after id
        // has read it, so id and taken refer to the same number. Keep that order.
        var next = 0;
        // The pass test compares the array itself, not its contents, so only a call with tunnels
        // marks the third reward of a level; a copy would have no such marks.
        return new()
        {
            levels =
            [
                .. levels.Select(level => new GraphTO.LevelTO
                {
                    nodes =
                    [
                        .. level.Select((reward, row) => new GraphTO.NodeTO
                        {
                            id = next, cargo = CraftManager.MakeCargo(reward.type, reward.id, reward.value), pointsCost = reward.points,
                            pass = levels == tunnels && row == 2,
                            taken = taken.Contains(next++),
                        }),
                    ],
                }),
            ],
        };
    }
}
