using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;

namespace VL2.Rewards.Scenes;

/// <summary>Rewards of many types and in all states.</summary>
internal sealed class RewardsScene : LayoutWindow
{
    /// <summary>An artifact that only one hero can wear.</summary>
    private const int Epaulette = 515;

    private static readonly (GiftType type, int id, int value)[] all =
    [
        (GiftType.Gold, 0, 30), (GiftType.Gold, 0, 250), (GiftType.Gold, 0, 2500), (GiftType.Gems, 0, 1), (GiftType.Gems, 0, 30),
        (GiftType.Runes, 0, 15), (GiftType.SpareParts, 0, 8), (GiftType.LiveActivityToken, 1, 10), (GiftType.Card, 0, 5),
        (GiftType.Card, 2, 3), (GiftType.Soul, 0, 4), (GiftType.Soul, 4, 12), (GiftType.HeroSkillPoints, 3, 2), (GiftType.Hero, 5, 1),
        (GiftType.Chest, 11, 1), (GiftType.Chest, 12, 1), (GiftType.Chest, 13, 1), (GiftType.Chest, 14, 2), (GiftType.Chest, 15, 1),
        (GiftType.Emotion, 3, 1), (GiftType.Avatar, 6, 1), (GiftType.Border, 1, 1), (GiftType.ChallengePoint, 3, 20),
        (GiftType.QuestPoints, 0, 10), (GiftType.MetaQuestDailyTokens, 0, 10), (GiftType.MetaQuestWeeklyTokens, 0, 10),
        (GiftType.Rating, 0, 12), (GiftType.NEW_CARD, 0, 1), (GiftType.SkinHero, 2, 1), (GiftType.SkinHeroUnit, 3, 1),
        (GiftType.SkinHeroBuilding, 4, 1), (GiftType.SkinRaceUnitPart, 1, 5), (GiftType.Trophy, 1, 1), (GiftType.ChallengeToken, 1, 10),
        (GiftType.Premium, 0, 7), (GiftType.EventPass, 3, 0), (GiftType.HeroTRPass, 1, 1), (GiftType.HeroInventoryItem, 0, 3),
        (GiftType.HeroInventoryItem, Epaulette, 1),
        (GiftType.Glyph, 0, 5), (GiftType.ArtifactShard, 1, 8), (GiftType.Booster, 0, 4),
    ];

    private RewardItemComponent? pressed;

    [GalleryScene("components/rewards")]
    public static void Show() => Open();

    [GalleryScene("components/rewards/chest")]
    public static void ExplainChest() => Open(GiftType.Chest, 13);

    /// <summary>A chest whose explanation lists the chances of its gear.</summary>
    [GalleryScene("components/rewards/toolbox")]
    public static void ExplainToolbox() => Open(GiftType.Chest, 15);

    [GalleryScene("components/rewards/card")]
    public static void ExplainCard() => Open(GiftType.Card, 2);

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        pressed?.OnClick();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var states = Row();
        var order = Enum.GetValues<RewardState>();
        states.Fill<RewardItemComponent>(order.Length,
            (item, index) => item.SetInfo(CraftManager.MakeCargo(GiftType.Gold, 0, 250), order[index], () => { }));
        var types = ui.Tiles(Theme.slotSize * 1.2f, () => new RewardItemComponent(hasCaption: true));
        types.Fill<RewardItemComponent>(all.Length,
            (item, index) => item.SetInfo(CraftManager.MakeCargo(all[index].type, all[index].id, all[index].value)));
        ui.Page("Gallery|Rewards", ui.Column(ui.Panel(states), ui.Panel(PanelKind.Wood, types)));
    }

    private static ListComponent Row()
        => new() { template = () => new RewardItemComponent(), layout = LineLayout.Row(Theme.gap, Align.Center) };

    /// <param name="type">The type of the reward that is pressed; <see cref="GiftType.None"/> for none.</param>
    private static void Open(GiftType type = GiftType.None, int id = 0)
    {
        AdvancedPlayer.SignIn();
        ServerTables.instance.chests.data = new()
        {
            chestConfigs =
            [
                new()
                {
                    clientId = 13, gold = new() { chance = 100, min = 105, max = 210 }, gems = new() { chance = 100, min = 2, max = 2 },
                    glyphs = new() { chance = 100, min = 1, max = 1 },
                    shards = [new(), new() { chance = 100, min = 1, max = 1 }, new() { chance = 100, min = 1, max = 1 }],
                    runes = new() { chance = 50, min = 3, max = 5 }, souls = new() { min = 5, max = 5 },
                    cards = new() { min = 10, max = 10, newCards = new() { firstCardChance = 70, pool = [new() { skills = [1, 2, 3] }] } },
                },
                new() { clientId = 15, inventory = new() },
            ],
        };
        ServerTables.instance.gear.data = new() { toolboxPercents = [0, 0, 85, 13, 2] };
        var scene = WindowSystem.Show<RewardsScene>()!;
        scene.pressed = scene.FindAllInChildren<RewardItemComponent>()
            .FirstOrDefault(item => item.cargo?.type == (int)type && CraftManager.GetGiftId(item.cargo) == id);
    }
}
