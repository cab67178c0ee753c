/*
 * Shows two sets of reward items: one for the different kinds of cargo, and one that repeats the
 * same cargo in each reward state. MakeAll supplies the first set, and the values of the
 * RewardState enum determine the second.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.Rewards;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Gallery.Components;

/// <summary>Everything that can be won, and all that can be said of a reward.</summary>
internal sealed class RewardsScene : LayoutWindow
{
    [GalleryScene("components/rewards")]
    public static void Open()
    {
        // Loads the records before the layout makes any cargo, also when this method is called
        // directly and not through Scene.Open.
        DatabaseManager.LoadIfNeeded();
        WindowSystem.Show<RewardsScene>();
    }

    protected override void BuildLayout(Ui ui)
    {
        var types = ui.Tiles(130, () => new RewardItemComponent(hasCaption: true));
        // MakeAll builds a new array at each call, once for the length and again for each item. It
        // must therefore return the same number of entries in the same order every time, as its
        // fixed list does.
        types.Fill<RewardItemComponent>(MakeAll().Length, (item, index) => item.SetInfo(MakeAll()[index]));
        var states = new ListComponent { template = () => new RewardItemComponent(hasCaption: true), layout = new LineLayout(false, Theme.gap, Stage.Windows.Align.Center) };
        var all = Enum.GetValues<RewardState>();
        // The cargo is always 250 gold, so that the items differ only in their state. A value
        // added to the enum appears here without a change. The callback does nothing.
        states.Fill<RewardItemComponent>(all.Length, (item, index) => item.SetInfo(CraftManager.MakeCargo(Type.Gold, 0, 250), all[index], () => { }));
        ui.Page("Gallery|Rewards", ui.Column(ui.Panel(PanelKind.Wood, types), ui.Panel(states)));
    }

    /// <summary>
    /// The position in this list is the position on the screen. The five chests differ only in
    /// their id, from 11 to 15. The last entry sets its type directly, without MakeCargo.
    /// </summary>
    private static CargoTO[] MakeAll() =>
    [
        CraftManager.MakeCargo(Type.Gold, 0, 2500), CraftManager.MakeCargo(Type.Gems, 0, 30), CraftManager.MakeCargo(Type.Runes, 0, 15),
        CraftManager.MakeCargo(Type.SpareParts, 0, 8), CraftManager.MakeCargo(Type.LiveActivityToken, 1, 10),
        CraftManager.MakeCargo(Type.Card, 0, 5), CraftManager.MakeCargo(Type.Card, 2, 3), CraftManager.MakeCargo(Type.Soul, 0, 4),
        CraftManager.MakeCargo(Type.Soul, 4, 12), CraftManager.MakeCargo(Type.HeroSkillPoints, 3, 2), CraftManager.MakeCargo(Type.Hero, 5, 0),
        .. new[] { 11, 12, 13, 14, 15 }.Select(chest => CraftManager.MakeCargo(Type.Chest, chest, 1)),
        CraftManager.MakeCargo(Type.Emotion, 3, 0), CraftManager.MakeCargo(Type.Avatar, 6, 0), CraftManager.MakeCargo(Type.Border, 1, 0),
        CraftManager.MakeCargo(Type.ChallengePoint, 3, 20), CraftManager.MakeCargo(Type.QuestPoints, 0, 10),
        CraftManager.MakeCargo(Type.MetaQuestDailyTokens, 0, 10), CraftManager.MakeCargo(Type.MetaQuestWeeklyTokens, 0, 10),
        CraftManager.MakeCargo(Type.Rating, 0, 12), new CargoTO { type = 999 },
    ];
}
