using Stage.Drawing;
using Stage.Windows;
using VL2.Accounts;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Menu;
using VL2.Online;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests.Scenes;

/// <summary>The page of quests, as players find it on different days.</summary>
internal static class QuestScenes
{
    [GalleryScene("screens/quests/full")]
    public static Stage.Scene.Node ShowFull(Pictures pictures) => Show(pictures, Describe());

    private static Stage.Scene.Node Show(Pictures pictures, QuestsResponseTO? answer)
    {
        AccountScenes.SignIn();
        if (answer != null) SocialUtils.GetActive().GetLocalProfile(0).SetQuests(answer);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Find<MainScreen>()!.menu.Select(MenuPage.Quests);
        return new Land();
    }

    private static QuestsResponseTO Describe() => new()
    {
        quests =
        [
            Describe(1, QuestSlot.DAILY, 1, 0, 1), Describe(2, QuestSlot.DAILY, 6, 24, 24), Describe(3, QuestSlot.DAILY, 9, 1210, 3640),
            Describe(4, QuestSlot.SEASON, 3, 3, 80), Describe(5, QuestSlot.SEASON, 10, 16000, 16000),
            Describe(6, QuestSlot.SEASON, 5, 77, 120), Describe(7, QuestSlot.SEASON, 8, 44, 180),
        ],
        daily = new() { items = [new() { cargo = Money(Currency.Gold, 30) }, new() { cargo = Money(Currency.Gems, 1) }] },
        secondsLeftForDaily = 20_000,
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
