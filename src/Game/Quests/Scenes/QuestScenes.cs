using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Gallery.Scenes.Battle;
using VL2.Menu;
using VL2.Notifications;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Shop.Scenes;
using VL2.UI;

namespace VL2.Quests.Scenes;

/// <summary>Scenes of the quests page for players with different progress.</summary>
internal static class QuestScenes
{
    private const int MatchesToFeasts = 17;

    [GalleryScene("screens/quests/full")]
    public static Node ShowFull(Pictures pictures)
    {
        var land = Show(pictures, giftsTaken: 1);
        BoonScenes.Describe(secs: 0, hadPremium: true, dug: 0, taken: 0); // puts premium on sale, so that the page offers its additional quests
        return land;
    }

    /// <summary>The page of a player with premium and the season's pass.</summary>
    [GalleryScene("screens/quests/four")]
    public static Node ShowFour(Pictures pictures)
    {
        Prepare(giftsTaken: 1, hasMore: true);
        return Open(pictures);
    }

    [GalleryScene("screens/quests/week")]
    public static Node ShowWeek(Pictures pictures) => ShowBoard(ShowFull(pictures), 1);

    [GalleryScene("screens/quests/season")]
    public static Node ShowSeason(Pictures pictures) => ShowBoard(ShowFull(pictures), 2);

    [GalleryScene("screens/quests/deeds")]
    public static Node ShowDeeds(Pictures pictures) => ShowBoard(ShowFull(pictures), 4);

    [GalleryScene("screens/quests/all")]
    public static Node ShowAll(Pictures pictures) => ShowBoard(ShowFull(pictures), 5);

    [GalleryScene("screens/quests/done")]
    public static Node ShowDone(Pictures pictures)
    {
        Prepare(giftsTaken: 3);
        foreach (var quest in QuestsManager.GetQuests()) quest.rewarded = quest.slot != QuestSlot.COMPLEX;
        return Open(pictures);
    }

    /// <summary>The page of a new player, who has only unlocked daily quests.</summary>
    [GalleryScene("screens/quests/newcomer")]
    public static Node ShowNewcomer(Pictures pictures) => Show(pictures, giftsTaken: 0, quests: 2, matches: 4);

    /// <summary>The page of a player who has just unlocked events, but not the weekly quests.</summary>
    [GalleryScene("screens/quests/first-days")]
    public static Node ShowFirstDays(Pictures pictures) => Show(pictures, giftsTaken: 0, quests: 2, matches: MatchesToFeasts);

    [GalleryScene("screens/quests/closed")]
    public static Node ShowClosed(Pictures pictures) => Show(pictures, giftsTaken: 0, quests: 0, matches: 1);

    /// <summary>The explanation of a quest.</summary>
    [GalleryScene("screens/quests/explained")]
    public static Node Explain(Pictures pictures)
    {
        var land = ShowFull(pictures);
        WindowSystem.Show<QuestScreen>(screen => screen.OnParametersPass(QuestTask.Of(QuestsManager.GetQuests()[1])));
        return land;
    }

    [GalleryScene("screens/quests/replace")]
    public static Node AskForAnother(Pictures pictures)
    {
        var land = ShowFull(pictures);
        WindowSystem.Show<QuestReplaceScreen>(screen => screen.OnParametersPass(QuestsManager.GetQuests()[2]));
        return land;
    }

    [GalleryScene("screens/quests/silent"), GalleryMoment(1)]
    public static Node HearNothing(Pictures pictures) => Show(pictures, giftsTaken: null);

    /// <summary>The notification of a quest's progress in the main menu.</summary>
    [GalleryScene("screens/quests/notice")]
    public static Node TellOfProgress(Pictures pictures)
    {
        var land = ShowFull(pictures);
        WindowSystem.Find<MainScreen>()!.menu.Select(HomeScreen.Play);
        Coroutines.RunWaitSeconds(() =>
            WindowSystem.Show<NotificationScreen>(notice => notice.OnParametersPass(new NotificationQuest(Move(QuestsManager.GetQuests()[0])))), 1);
        return land;

        static QuestsResponseTO.QuestTO Move(QuestsResponseTO.QuestTO quest)
        {
            quest.progress += 9;
            return quest;
        }
    }

    /// <summary>The menu of a match with the current quests.</summary>
    [GalleryScene("screens/quests/in-match")]
    public static Node LookThemUp(Pictures pictures)
    {
        Prepare(giftsTaken: 0);
        foreach (var quest in QuestsManager.GetQuests()) quest.progress /= 2;
        return new MatchWithoutCountdown(pictures, OnlineMatchScenes.Prepare("two-fords", "Wanda"), gameplay => gameplay.hud!.OnBackAction());
    }

    /// <summary>Selects a tab of the quests page.</summary>
    public static Node ShowBoard(Node land, int number)
    {
        WindowSystem.Find<MainScreen>()!.FindInChildren<TabsComponent>()!.Select(number);
        return land;
    }

    /// <param name="giftsTaken">The number of daily gifts that were taken; null if the server hasn't sent the quests and gifts yet.</param>
    private static Node Show(Pictures pictures, int? giftsTaken, int quests = 9, int matches = 20)
    {
        Prepare(giftsTaken, quests, matches);
        return Open(pictures);
    }

    private static Node Open(Pictures pictures)
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Find<MainScreen>()!.menu.Select(HomeScreen.Quests);
        return new SceneBackground();
    }

    private static void Prepare(int? giftsTaken, int quests = 9, int matches = 20, bool hasMore = false)
    {
        MenuScenes.SignIn(exp: 60 * matches, heroes: 6, chests: 3);
        var player = SocialUtils.player;
        player.features.SetData(matches < MatchesToFeasts ? 0 : 1L << (int)FeatureId.Season | 1L << (int)FeatureId.Events,
            [Close(FeatureId.Quests, 3 - matches), Close(FeatureId.Events, MatchesToFeasts - matches)]);
        player.availablePlacement = [new() { name = "daily", countRemaining = 1 }];
        if (giftsTaken is not { } taken) return;
        player.SetQuests(SampleQuests.Describe(taken, hasMore));
        player.SetMetaQuests(SampleQuests.DescribeTasks(quests, matches));
    }

    private static ProfileResponseTO.LockedFeatureTO Close(FeatureId feature, int matches)
        => new() { clientId = (int)feature, matchesLeft = int.Max(0, matches) };
}
