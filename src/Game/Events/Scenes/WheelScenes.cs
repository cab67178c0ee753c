using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Quests.Scenes;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Wheel;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Events.Scenes;

/// <summary>An event with a wheel, and the event's quests beside the normal ones.</summary>
internal static class WheelScenes
{
    private const int Number = 102, Seconds = 200_000;

    private static readonly (int percent, GiftType type, int id, int value)[] fields =
    [
        (24, GiftType.Gold, 0, 50), (1, GiftType.Gems, 0, 25), (16, GiftType.Card, 0, 5), (6, GiftType.Gems, 0, 3), (12, GiftType.Runes, 0, 10),
        (16, GiftType.Gold, 0, 100), (2, GiftType.Chest, 13, 1), (10, GiftType.Soul, 0, 5), (5, GiftType.Chest, 12, 1), (8, GiftType.Card, 0, 8),
    ];

    [GalleryScene("screens/event/wheel")]
    public static Node Show(Pictures pictures) => Open(pictures, tokens: 100, hasFreeTurn: true);

    [GalleryScene("screens/event/wheel/no-tokens")]
    public static Node ShowWithoutTokens(Pictures pictures) => Open(pictures, tokens: 0, hasFreeTurn: false);

    [GalleryScene("screens/event/wheel/turning")]
    public static Node Turn(Pictures pictures)
    {
        var land = Open(pictures, tokens: 30, hasFreeTurn: false);
        Coroutines.RunWaitSeconds(() => WindowSystem.Find<CustomEventScreen>()!.FindInChildren<TurningWheelComponent>()!.Turn(5, 2, 4, () => { }),
            0.3f);
        return land;
    }

    [GalleryScene("screens/quests/fair")]
    public static Node ShowQuests(Pictures pictures)
    {
        var land = QuestScenes.ShowFull(pictures);
        Describe(SocialUtils.player, tokens: 20, hasFreeTurn: true);
        SocialUtils.player.features.SetData(1L << (int)FeatureId.Season | 1L << (int)FeatureId.Events);
        return QuestScenes.ShowBoard(land, 3);
    }

    /// <summary>The event's quests among all others.</summary>
    [GalleryScene("screens/quests/fair/all")]
    public static Node ShowAllQuests(Pictures pictures) => QuestScenes.ShowBoard(ShowQuests(pictures), 5);

    /// <summary>All quests of the day are completed, and new ones come tomorrow.</summary>
    [GalleryScene("screens/quests/fair/done")]
    public static Node ShowQuestsToCome(Pictures pictures)
    {
        var land = ShowQuests(pictures);
        var fair = CurrentEvent.Find(Number)!.rules;
        fair.quests = [];
        SocialUtils.player.SetEvents([fair]);
        return land;
    }

    /// <summary>The event is over, but the rewards of completed quests can still be taken.</summary>
    [GalleryScene("screens/quests/fair/over")]
    public static Node ShowQuestsAfterwards(Pictures pictures)
    {
        var land = ShowQuests(pictures);
        var player = SocialUtils.player;
        player.challenges.SetInfo(new() { items = [new() { id = Number, phase = (int)ChallengePhase.Finished, seasonId = 15, sec = Seconds }] });
        player.SetEvents([CurrentEvent.Find(Number)!.rules]);
        return land;
    }

    /// <summary>Two events with a wheel at the same time.</summary>
    [GalleryScene("screens/quests/fairs")]
    public static Node ShowQuestsOfTwo(Pictures pictures)
    {
        const int Other = Number + 1;
        var land = ShowQuests(pictures);
        var (challenges, fair) = (SocialUtils.player.challenges, CurrentEvent.Find(Number)!.rules);
        challenges.SetInfo(new()
        {
            items = [.. challenges.items, new() { id = Other, phase = (int)ChallengePhase.Active, seasonId = 15, sec = 2 * Seconds }],
        });
        SocialUtils.player.SetEvents(
        [
            fair,
            new()
            {
                id = Other, name = "Lanterns", picture = "event/lanterns", color = "#3f4a7d", seasonId = 15, wheel = fair.wheel,
                quests = [Ask(904, 3, 5, 5), Ask(905, 9, 2, 12)],
            },
        ]);
        return land;
    }

    public static void Describe(LocalProfile player, int tokens, bool hasFreeTurn)
    {
        player.availablePlacement = [.. player.availablePlacement, new() { name = $"{(int)FreeUse.Wheel}", countRemaining = hasFreeTurn ? 1 : 0 }];
        player.SetInfo(new()
        {
            updateMask = (long)ProfileRequestMask.Resources,
            currencies = [new(Currency.Gold, 1200), new(Currency.Gems, 40), new(Currency.LiveActivityToken, tokens)],
        });
        player.challenges.SetInfo(new() { items = [new() { id = Number, phase = (int)ChallengePhase.Active, seasonId = 15, sec = Seconds }] });
        player.SetEvents(
        [
            new()
            {
                id = Number, name = "Fair", picture = "event/fair", color = "#b0573a", seasonId = 15,
                quests = [Ask(901, 4, 8, 8), Ask(902, 7, 3, 8), Ask(903, 11, 0, 30, group: 1, tokens: 15)],
                questGroups = [LiveActivityQuestType.RESETTABLE, LiveActivityQuestType.FINAL],
                wheel = new()
                {
                    price = [Price(1, 10, gems: 6), Price(10, 90)],
                    rewards = [.. fields.Select((field, place) => new RouletteRewardTO
                    {
                        chance = field.percent / 100f, rewardGroupId = $"{place}", cargo = CraftManager.MakeCargo(field.type, field.id, field.value),
                    })],
                },
            },
        ]);
    }

    private static Node Open(Pictures pictures, int tokens, bool hasFreeTurn)
    {
        AccountScenes.SignIn();
        Describe(SocialUtils.player, tokens, hasFreeTurn);
        return EventScenes.Open(pictures, Number);
    }

    private static QuestItemTO Ask(int id, int goal, int progress, int needed, int group = 0, int tokens = 10)
        => new()
        {
            id = id, clientId = goal, progress = progress, maxProgress = needed, group = group,
            rewards = [CraftManager.MakeCargo(GiftType.LiveActivityToken, 0, tokens)],
        };

    private static RollCostTO Price(int count, int tokens, int gems = 0) => new()
    {
        count = count,
        costTO = new() { currency = new(Currency.LiveActivityToken, tokens) },
        alternativeCostTO = gems > 0 ? new() { currency = new(Currency.Gems, gems) } : null,
    };
}
