/*
 * Shows the slot machine of an event at rest, while turning and after a win. Open signs in, gives
 * the player tokens and one free use, describes the machine and opens the event window. Turn adds
 * a delayed spin with fixed stops, so each view ends in a known result. The stops refer to
 * positions in reels, so the symbols there cannot be moved without checking the scenes.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Events.SlotMachine;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.RollDataType;

namespace VL2.Events.Scenes;

/// <summary>The slot machine of an event in different states.</summary>
internal static class ReelsScenes
{
    /// <summary>
    /// Pieces is the number that completes the prize. Portrait and Frame are the items given as an
    /// avatar and as a border.
    /// </summary>
    private const int Number = 127, Portrait = 120, Frame = 30, Pieces = 9;

    /// <summary>
    /// One row for each reel. Counted from zero, the stops 3, 4, 0 meet Skin on all three reels,
    /// and 1, 0, 1 meet Gold.
    /// </summary>
    private static readonly RollDataType[][] reels =
    [
        [Skin, Gold, Runes, Skin, Gems, Gold, Skin, Wild, Runes, Skin, Gold, Chest],
        [Gold, Skin, Runes, Wild, Skin, Gems, Skin, Gold, Chest, Skin, Runes, Gold],
        [Skin, Gold, Gems, Runes, Gold, Wild, Runes, Chest, Gold, Gems, Runes, Gold],
    ];

    [GalleryScene("screens/event/reels")]
    public static Node Show(Pictures pictures) => Open(pictures, tokens: 7, pieces: 4);

    [GalleryScene("screens/event/reels/no-tokens")]
    public static Node ShowWithoutTokens(Pictures pictures) => Open(pictures, tokens: 0, pieces: 0);

    /// <summary>The first two reels stop at pieces of the prize, so the last one turns longer.</summary>
    [GalleryScene("screens/event/reels/turning")]
    public static Node Turn(Pictures pictures) => Turn(pictures, pieces: 4, [3, 4, 0]);

    [GalleryScene("screens/event/reels/gold")]
    public static Node WinGold(Pictures pictures) => Turn(pictures, pieces: 4, [1, 0, 1]);

    /// <summary>
    /// Eight of nine pieces are there and three Skin symbols come up, so this spin concerns the
    /// last piece. Skipping shows the result without the wait.
    /// </summary>
    [GalleryScene("screens/event/reels/piece")]
    public static Node WinPiece(Pictures pictures) => Turn(pictures, pieces: 8, [3, 4, 0], isSkipped: true);

    /// <summary>
    /// The set is full with nine pieces, and a border replaces the usual avatar as the prize.
    /// </summary>
    [GalleryScene("screens/event/reels/all")]
    public static Node ShowAll(Pictures pictures) => Open(pictures, tokens: 3, Pieces, (GiftType.Border, Frame));

    private static Node Turn(Pictures pictures, int pieces, int[] stops, bool isSkipped = false)
    {
        var land = Open(pictures, tokens: 7, pieces);
        // The window is looked up inside the delayed call, after Open has had 0.3 seconds to show
        // it. Finish must come after Turn, because it ends the spin that Turn starts.
        Coroutines.RunWaitSeconds(() =>
        {
            var window = WindowSystem.Find<CustomEventScreen>()!;
            window.FindInChildren<ReelsComponent>()!.Turn(new EventSlotMachine(CurrentEvent.Find(Number)!), stops, () => { });
            if (isSkipped) window.FindInChildren<SlotMachineComponent>()!.Finish();
        }, 0.3f);
        return land;
    }

    private static Node Open(Pictures pictures, int tokens, int pieces, (GiftType type, int id)? prize = null)
    {
        AccountScenes.SignIn();
        var (type, id) = prize ?? (GiftType.Avatar, Portrait);
        var player = SocialUtils.player;
        // The placement is named by the number of the enum value written as text, not by the name
        // of the value.
        player.availablePlacement = [new() { name = $"{(int)FreeUse.Machine}", countRemaining = 1 }];
        player.challenges.SetInfo(new()
        {
            items = [new() { id = Number, phase = (int)ChallengePhase.Active, seasonId = 15, sec = 3 * 86400, tokens = tokens }],
        });
        player.SetEvents(
        [
            new()
            {
                id = Number, name = "Machine", picture = "event/machine", color = "#8a4a6a", seasonId = 15, tokensForVictory = 1,
                goods = [Sell(3, new(gold: 120, gems: 0)), Sell(8, new(gold: 0, gems: 15))],
                reels = Describe(pieces, CraftManager.MakeCargo(type, id, 1)),
            },
        ]);
        return EventScenes.Open(pictures, Number);
    }

    /// <summary>
    /// A line of three Skin symbols has no cargo until all nine pieces are there, and 40 gold from
    /// then on. The chances of the seven lines add up to 100 percent: 28 + 3 + 5 + 10 + 14 + 25 +
    /// 15.
    /// </summary>
    private static SlotMachineTO Describe(int pieces, CargoTO prize) => new()
    {
        rolls = [.. reels.Select(reel => new SlotMachineTO.RollTO { items = [.. reel.Select(symbol => (int)symbol)] })],
        partsMax = Pieces, parts = pieces, partsCargo = prize, spinCostTokens = 1,
        lines =
        [
            Line(3, Skin, 28, pieces < Pieces ? null : CraftManager.MakeCargo(GiftType.Gold, 0, 40)),
            Line(3, Chest, 3, CraftManager.MakeCargo(GiftType.Chest, 12, 1)),
            Line(3, Gems, 5, CraftManager.MakeCargo(GiftType.Gems, 0, 2)), Line(3, Runes, 10, CraftManager.MakeCargo(GiftType.Runes, 0, 5)),
            Line(3, Gold, 14, CraftManager.MakeCargo(GiftType.Gold, 0, 40)), Line(2, None, 25, CraftManager.MakeCargo(GiftType.Gold, 0, 10)),
            Line(1, None, 15, CraftManager.MakeCargo(GiftType.Gold, 0, 5)),
        ],
    };

    /// <summary>
    /// Dividing by 100f keeps the fraction, so 28 becomes 0.28; whole-number division would give 0.
    /// </summary>
    private static SlotMachineTO.LineTO Line(int alike, RollDataType symbol, int percent, CargoTO? cargo)
        => new() { alike = alike, type = (int)symbol, chance = percent / 100f, cargo = cargo };

    private static ProductTO Sell(int tokens, CostResources price)
        => new() { price = price.ToCostArray(), content = [CraftManager.MakeCargo(GiftType.ChallengeToken, Number, tokens)], left = 2 };
}
