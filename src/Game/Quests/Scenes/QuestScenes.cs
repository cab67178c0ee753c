using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Gallery.Scenes.Battle;
using VL2.Menu;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests.Scenes;

/// <summary>The page of quests, as players find it on different days.</summary>
internal static class QuestScenes
{
    private const int SecondsOfDay = 20_000;

    [GalleryScene("screens/quests/full")]
    public static Node ShowFull(Pictures pictures) => Show(pictures, Describe(giftsTaken: 1));

    [GalleryScene("screens/quests/done")]
    public static Node ShowDone(Pictures pictures)
    {
        var answer = Describe(giftsTaken: 3);
        foreach (var quest in answer.quests!) quest.rewarded = quest.slot != QuestSlot.COMPLEX;
        answer.seasonQueueSize = 0;
        return Show(pictures, answer);
    }

    [GalleryScene("screens/quests/closed")]
    public static Node ShowClosed(Pictures pictures) => Show(pictures, Describe(giftsTaken: 0), matchesToOpen: 2);

    [GalleryScene("screens/quests/replace")]
    public static Node AskForAnother(Pictures pictures)
    {
        var land = ShowFull(pictures);
        WindowSystem.Show<QuestReplaceScreen>(screen => screen.OnParametersPass(QuestsManager.GetQuests()[2]));
        return land;
    }

    [GalleryScene("screens/quests/silent")]
    public static Node HearNothing(Pictures pictures) => Show(pictures, null);

    /// <summary>The menu of a match that counts for them.</summary>
    [GalleryScene("screens/quests/in-match")]
    public static Node LookThemUp(Pictures pictures)
    {
        var answer = Describe(giftsTaken: 0);
        foreach (var quest in answer.quests!) quest.progress /= 2;
        Prepare(answer, matchesToOpen: 0);
        return new BegunMatch(pictures, OthersScenes.Prepare("two-fords", "Wanda"), gameplay => gameplay.hud!.OnBackAction());
    }

    private static Node Show(Pictures pictures, QuestsResponseTO? answer, int matchesToOpen = 0)
    {
        Prepare(answer, matchesToOpen);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Find<MainScreen>()!.menu.Select(HomeScreen.Quests);
        return new Land();
    }

    private static void Prepare(QuestsResponseTO? answer, int matchesToOpen)
    {
        AccountScenes.SignIn();
        var player = SocialUtils.player;
        player.features.SetData(0, [new() { clientId = (int)FeatureId.Quests, matchesLeft = matchesToOpen }]);
        player.availablePlacement = [new() { name = "daily", countRemaining = 1 }];
        if (answer != null) player.SetQuests(answer);
    }

    /// <summary>Something is done, and something isn't.</summary>
    private static QuestsResponseTO Describe(int giftsTaken) => new()
    {
        quests =
        [
            Describe(1, QuestSlot.DAILY, 1, 0, 1), Describe(2, QuestSlot.DAILY, 6, 24, 24), Describe(3, QuestSlot.DAILY, 9, 1210, 3640),
            Describe(4, QuestSlot.SEASON, 3, 3, 80), Describe(5, QuestSlot.SEASON, 10, 16_000, 16_000),
            Describe(6, QuestSlot.SEASON, 5, 77, 120), Describe(7, QuestSlot.SEASON, 8, 44, 180),
            .. new[] { 5, 15, 30, 50, 80 }.Select((wins, step) => Describe(11 + step, QuestSlot.COMPLEX, 1, int.Min(wins, 22), wins)),
        ],
        daily = new()
        {
            index = giftsTaken,
            secs = giftsTaken == 3 ? SecondsOfDay : 0,
            items = [new() { cargo = Money(Currency.Gold, 30) }, new() { cargo = Money(Currency.Runes, 3) }, new() { cargo = Money(Currency.Gems, 1) }],
        },
        secondsLeftForDaily = SecondsOfDay,
        secondsLeftForSeason = 1_500_000,
        seasonQueueSize = 8,
        rerollPrice = 10,
        replacePrice = 3,
    };

    private static QuestTO Describe(int id, QuestSlot slot, int clientId, int progress, int goal) => new()
    {
        id = id, slot = slot, placeIndex = id, clientId = clientId, progress = progress, maxProgress = goal,
        cargo = Money(Currency.Gold, slot == QuestSlot.DAILY ? 20 : 50),
    };

    private static CargoTO Money(Currency currency, int count) => new() { type = (int)ServerApi.Gifts.Type.Currency, currency = new(currency, count) };
}
