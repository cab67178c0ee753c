/*
 * Fills the signed-in player with sample events and shows them in the event window or in the main
 * menu. Most views start in Show, which signs in, lets Describe set progress and rules, and then
 * calls Open. Variants fetch the rules again through CurrentEvent.Find, change them and hand them
 * back with SetEvents. The state lives in SocialUtils.player, so a player must be signed in before
 * it is described. Other scene classes reuse Number, Describe, Open and Turn for their own events.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using VL2.Events.Goods;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Managers.Multiplayer;
using VL2.Menu;
using VL2.Notifications;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Events.Scenes;

/// <summary>Events in their own window and in the main menu.</summary>
internal static class EventScenes
{
    /// <summary>
    /// Progress, rules, token prices and sold points all refer to the event by this id. Product ids
    /// are derived from it too, such as 4000 + 101 = 4101 for the pass.
    /// </summary>
    public const int Number = 101;

    /// <summary>
    /// Free rewards, matched by index with the goals in points. A goal without an entry here would
    /// make Describe fail with an index out of range.
    /// </summary>
    private static readonly (GiftType type, int id, int value)[] rewards =
    [
        (GiftType.Gold, 0, 40), (GiftType.Card, 0, 5), (GiftType.Gold, 0, 60), (GiftType.Gems, 0, 2), (GiftType.Chest, 12, 1),
        (GiftType.Gold, 0, 80), (GiftType.Soul, 0, 5), (GiftType.Gems, 0, 3), (GiftType.Gold, 0, 100), (GiftType.Chest, 13, 1),
    ];

    /// <summary>
    /// Rewards for owners of the pass, matched by index in the same way, so all three arrays must
    /// grow together.
    /// </summary>
    private static readonly (GiftType type, int id, int value)[] passRewards =
    [
        (GiftType.Gold, 0, 60), (GiftType.Card, 0, 10), (GiftType.Soul, 0, 5), (GiftType.Chest, 12, 1), (GiftType.Card, 0, 15),
        (GiftType.Gems, 0, 5), (GiftType.Gold, 0, 150), (GiftType.Soul, 0, 10), (GiftType.Runes, 0, 20), (GiftType.Chest, 13, 1),
    ];

    /// <summary>
    /// Goals in rising order, one for each step. The points and taken steps in the scenes are
    /// chosen against them: 150 points lie past the fifth goal, 140, and short of the sixth, 180.
    /// </summary>
    private static readonly int[] points = [20, 40, 70, 100, 140, 180, 230, 280, 340, 400];

    /// <summary>
    /// With 128 points the player is between the goals 100 and 140. The four steps passed are all
    /// taken, so no reward is waiting.
    /// </summary>
    [GalleryScene("screens/event")]
    public static Node ShowNext(Pictures pictures) => Show(pictures, reached: 128, taken: 4);

    /// <summary>An event that sells a pass alone, or together with 3 steps of the road.</summary>
    [GalleryScene("screens/event/passes")]
    public static Node ShowPasses(Pictures pictures)
    {
        // 345 points pass nine goals and five steps are taken, which leaves the steps at 180, 230,
        // 280 and 340 to take.
        var land = Show(pictures, reached: 345, taken: 5);
        var rules = CurrentEvent.Find(Number)!.rules;
        (rules.name, rules.picture, rules.color) = ("WinterFeast", "event/winter-feast", "#3c5c94");
        (rules.bonusPointsOnWinPass, rules.passBuyTokens, rules.passBuyTokensNow) = (2, 1, 10);
        // The old price of 135 gems equals the pass at 60 plus three steps at 25, the prices used
        // in Describe and ShowSteps.
        rules.passWithLevels = new()
        {
            id = 4500 + Number, levels = 3,
            price = new CostResources(gold: 0, gems: 120).ToCostArray(), oldPrice = new CostResources(gold: 0, gems: 135).ToCostArray(),
        };
        SocialUtils.player.SetEvents([rules]);
        return land;
    }

    /// <summary>
    /// 150 points pass five goals, but only three steps are taken, so the fourth and fifth still
    /// hold both their free and their pass rewards.
    /// </summary>
    [GalleryScene("screens/event/rewards")]
    public static Node ShowRewards(Pictures pictures) => Show(pictures, reached: 150, taken: 3, hasPass: true);

    /// <summary>The road of a player with a pass, who can buy further steps.</summary>
    [GalleryScene("screens/event/steps-ahead")]
    public static Node ShowSteps(Pictures pictures)
    {
        // All five steps passed are taken, so the offers for further steps are not mixed with
        // waiting rewards.
        var land = Show(pictures, reached: 150, taken: 5, hasPass: true);
        var rules = CurrentEvent.Find(Number)!.rules;
        rules.stepsAhead = Sell(steps: 1, gems: 25);
        rules.stepPacks = [Sell(steps: 3, gems: 70), Sell(steps: 5, gems: 110)];
        SocialUtils.player.SetEvents([rules]);
        return land;

        // The old price counts 25 gems a step, so three steps cost 70 instead of 75 and five cost
        // 110 instead of 125, while a single step has no discount. Each step brings 40 points, so
        // three bring 120. The number of steps is part of the id, which keeps the three products
        // apart.
        static ProductTO Sell(int steps, int gems) => new()
        {
            id = 5500 + Number + steps, levels = steps, price = new CostResources(gold: 0, gems).ToCostArray(),
            oldPrice = new CostResources(gold: 0, 25 * steps).ToCostArray(),
            content = [CraftManager.MakeCargo(GiftType.ChallengePoint, Number, 40 * steps)],
        };
    }

    /// <summary>
    /// Describe leaves out the pass in this phase, so nothing is on offer before the event begins
    /// except what the rules list as goods.
    /// </summary>
    [GalleryScene("screens/event/soon")]
    public static Node ShowSoon(Pictures pictures) => Show(pictures, reached: 0, taken: 0, phase: ChallengePhase.Soon);

    /// <summary>
    /// 405 points pass all ten goals and nine steps are taken, so only the last one, at 400, is
    /// left.
    /// </summary>
    [GalleryScene("screens/event/end")]
    public static Node ShowEnd(Pictures pictures) => Show(pictures, reached: 405, taken: 9, phase: ChallengePhase.Finished);

    /// <summary>An event in which players earn points for captured towers as well as for victories.</summary>
    [GalleryScene("screens/event/towers")]
    public static Node ShowTowers(Pictures pictures)
    {
        // The window is already open when the rules change. Describe builds new rules on each
        // call, so these edits do not reach a later scene that calls it.
        var land = ShowNext(pictures);
        var rules = CurrentEvent.Find(Number)!.rules;
        (rules.name, rules.picture, rules.color, rules.goal) = ("Bells", "event/bells", "#b07a24", 3);
        SocialUtils.player.SetEvents([rules]);
        return land;
    }

    [GalleryScene("screens/event/goods")]
    public static Node ShowGoods(Pictures pictures)
    {
        var land = ShowNext(pictures);
        Turn<EventShopPage>();
        return land;
    }

    [GalleryScene("screens/event/over")]
    public static Node TellEnd(Pictures pictures)
    {
        var land = MenuScenes.OpenMain(pictures);
        // The summary of the finished event goes straight to the screen, so its numbers do not
        // depend on Describe.
        WindowSystem.Show<EventEndScreen>(screen =>
            screen.OnParametersPass([new() { name = "Harvest", picture = "event/harvest", reached = 8, steps = 10, tokens = 4 }]));
        return land;
    }

    /// <summary>An event that has a battle, but no road with rewards.</summary>
    [GalleryScene("screens/event/battle")]
    public static Node ShowBattle(Pictures pictures)
    {
        var land = ShowNext(pictures);
        // This describes the event a second time with the same 128 points and four steps, then
        // removes the road while the window is open.
        DescribeBattle(SocialUtils.player, hasRoad: false);
        return land;
    }

    /// <summary>Two events at the same time, which end at different times.</summary>
    [GalleryScene("screens/event/several")]
    public static Node ShowSeveral(Pictures pictures)
    {
        var land = ShowRewards(pictures);
        // The first event is kept and passed again beside the second, since both calls below
        // receive the whole list.
        var progress = SocialUtils.player.challenges.items[0];
        var rules = CurrentEvent.Find(Number)!.rules;
        // The id 102 must be the same here and in the rules below, because it ties progress to
        // rules. The event ends in 80,000 seconds, under a day, while the first has more than
        // three days left.
        var other = new ChallengesTO.ChallengeTO { id = 102, phase = (int)ChallengePhase.Active, seasonId = 19, sec = 80000 };
        SocialUtils.player.challenges.SetInfo(new() { items = [progress, other] });
        SocialUtils.player.SetEvents([rules, new() { id = 102, name = "Fair", picture = "event/fair", color = "#5a4a8a", seasonId = 19 }]);
        return land;
    }

    [GalleryScene("screens/main-event")]
    public static Node ShowHome(Pictures pictures)
    {
        var land = MenuScenes.OpenMain(pictures);
        // The event is described only once the menu is open, and the player is read from
        // SocialUtils at that point.
        Describe(SocialUtils.player, reached: 150, taken: 3);
        return land;
    }

    /// <summary>The main menu with a notification about an event.</summary>
    [GalleryScene("screens/main-event/begun")]
    public static Node TellHome(Pictures pictures) => TellHome(pictures, "Event|Begun");

    [GalleryScene("screens/main-event/ending")]
    public static Node TellOfEnd(Pictures pictures) => TellHome(pictures, "Event|EndsSoon");

    private static Node TellHome(Pictures pictures, LocalizationKey text)
    {
        var land = ShowHome(pictures);
        var current = CurrentEvent.Find(Number)!;
        // The texts are made now, before the wait, so the time left is the one at this moment and
        // not when the notification appears. Only the notification of a beginning carries the
        // prize.
        var news = new NotificationPicture(current.picture, text, Localization.Get(current.title), TimeText.Write(current.secondsLeft))
        {
            prize = text == "Event|Begun" ? current.prize : default,
        };
        // The menu is returned at once and the notification follows a second later, so a view
        // taken earlier shows the menu alone.
        Coroutines.RunWaitSeconds(() => WindowSystem.Show<NotificationScreen>(screen => screen.OnParametersPass(news)), 1);
        return land;
    }

    /// <summary>Opens an event over the main menu.</summary>
    public static SceneBackground Open(Pictures pictures, int number)
    {
        // The main screen goes first so that the event window lies over it. The event with this
        // number must be set up before the call. The returned background holds neither window, as
        // both belong to the window system.
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        CustomEventScreen.Open(number, goesOn: true); // at the first page, even if another page has rewards to take
        return new SceneBackground();
    }

    /// <summary>Switches to another page of the open event.</summary>
    public static void Turn<T>() where T : EventPage
        => WindowSystem.Find<CustomEventScreen>()!.Get<EventPagesComponent>()!.Select(EventPage.all.OfType<T>().Single());

    /// <summary>Sets up the event with a battle that has special rules.</summary>
    public static void DescribeBattle(LocalProfile player, bool hasRoad = true)
    {
        Describe(player, reached: 128, taken: 4);
        var rules = CurrentEvent.Find(Number)!.rules;
        rules.battle = new() { like = (int)BattleType.KingOfTheHill, rules = [103], pointsForVictory = 10, tokens = 2 };
        // Only the steps are removed; the 128 points and the taken steps stay in the progress.
        if (!hasRoad) rules.steps = null;
        SocialUtils.player.SetEvents([rules]);
    }

    /// <summary>Sets up the same event, and a tournament that ends later.</summary>
    public static void DescribeBattles(LocalProfile player)
    {
        DescribeBattle(player);
        var rules = CurrentEvent.Find(Number)!.rules;
        var other = new ChallengesTO.ChallengeTO { id = 126, phase = (int)ChallengePhase.Active, seasonId = 19, sec = 5 * 86400 };
        // Index 0 is the event that DescribeBattle has just set up. It stays first, and the
        // tournament follows with five days left against a little over three.
        player.challenges.SetInfo(new() { items = [player.challenges.items[0], other] });
        player.SetEvents([rules, new()
        {
            id = 126, name = "Meadow", picture = "event/tournament", color = "#5a7a3a", seasonId = 19,
            battle = new() { like = (int)BattleType.FFA1x1, rules = [101], tokens = 3 },
        }]);
    }

    /// <param name="taken">The number of steps whose rewards the player has taken.</param>
    public static void Describe(LocalProfile player, int reached, int taken, bool hasPass = false, ChallengePhase phase = ChallengePhase.Active)
    {
        // Steps are taken from the start without gaps: 4 gives 0, 1, 2 and 3, and 0 gives an empty
        // array. Owners of a pass have taken the same steps in both rows.
        int[] steps = [.. Enumerable.Range(0, taken)];
        player.challenges.SetInfo(new()
        {
            strike = new() { rewards = [new() { cargoes = [Make((GiftType.Card, 0, 5))] }] },
            items =
            [
                new()
                {
                    id = Number, phase = (int)phase, seasonId = 15, sec = 3 * 86400 + 30000, points = reached, tokens = 7, freeTaken = steps,
                    passTaken = hasPass ? steps : [], hasPass = hasPass,
                },
            ],
        });
        SocialUtils.player.SetEvents(
        [
            new ChallengeItemTO
            {
                // The pass is offered for 60 gems only to a player who lacks it, and not before
                // the event has begun. A step is made for each goal, with its index picking the
                // free and the pass reward.
                id = Number, name = "Harvest", picture = "event/harvest", color = "#a8642a", seasonId = 15, pointsForVictory = 10,
                pass = hasPass || phase == ChallengePhase.Soon ? null
                    : new() { id = 4000 + Number, price = new CostResources(gold: 0, gems: 60).ToCostArray() },
                tokensForVictory = 1,
                goods = [MakeGoods(3, GiftType.Gold, 0, 25, 6), MakeGoods(5, GiftType.Card, 0, 5, 4, hasEnough: true),
                    MakeGoods(6, GiftType.Soul, 0, 3, 0), MakeGoods(15, GiftType.Chest, 13, 1, 1, endSeconds: 200_000),
                    MakeGoods(15, GiftType.Chest, 12, 1, 0, endSeconds: 200_000)],
                steps = [.. points.Select((goal, index) => new ChallengeItemTO.StepTO
                {
                    points = goal, cargoFree = Make(rewards[index]), cargoPass = Make(passRewards[index]),
                })],
            },
        ]);
    }

    /// <summary>
    /// The order matters: signing in provides the player that Describe fills, and Open needs the
    /// event to be there.
    /// </summary>
    private static Node Show(Pictures pictures, int reached, int taken, bool hasPass = false, ChallengePhase phase = ChallengePhase.Active)
    {
        AdvancedPlayer.SignIn();
        Describe(SocialUtils.player, reached, taken, hasPass, phase);
        return Open(pictures, Number);
    }

    /// <summary>
    /// The id joins type and item, so chests 12 and 13 differ by one, and two goods with the same
    /// type and item would share an id. Goods count as sold when none are left or when the player
    /// has enough: the cards are sold with four left, the souls because none are left.
    /// </summary>
    private static ProductTO MakeGoods(int tokens, GiftType type, int id, int value, int left, bool hasEnough = false, int endSeconds = 0)
        => new()
        {
            id = 100 * (int)type + id, price = [new() { eventTokens = new() { challengeId = Number, count = tokens } }],
            content = [CraftManager.MakeCargo(type, id, value)],
            left = left, isSold = left == 0 || hasEnough, hasEnough = hasEnough, endSeconds = endSeconds,
        };

    private static CargoTO Make((GiftType type, int id, int value) reward) => CraftManager.MakeCargo(reward.type, reward.id, reward.value);
}
