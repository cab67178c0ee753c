/*
 * Shows the small wheel of an event at four stages, from the choice of exclusions to a wheel with
 * nothing left to win. The scenes differ only in tokens and in two lists of indexes into fields.
 * Open signs in, turns these into marks on each item and opens the event window.
 */
using Stage.Drawing;
using Stage.Scene;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Scenes;

/// <summary>The small wheel before and after the player has excluded some prizes.</summary>
internal static class SmallWheelScenes
{
    private const int Number = 128, Portrait = 121, Seconds = 300_000;

    /// <summary>
    /// The position is the index used in leftOut and won, so a new field in the middle shifts both
    /// lists. Fields with weight 1, the chest at 3 and the avatar at 8, cannot be excluded.
    /// </summary>
    private static readonly (int weight, GiftType type, int id, int value)[] fields =
    [
        (4, GiftType.Gold, 0, 60), (2, GiftType.Gems, 0, 4), (4, GiftType.Card, 0, 8), (1, GiftType.Chest, 13, 1),
        (4, GiftType.Runes, 0, 12), (3, GiftType.Gold, 0, 120), (2, GiftType.Chest, 12, 1), (4, GiftType.Soul, 0, 6),
        (1, GiftType.Avatar, Portrait, 1), (3, GiftType.Card, 0, 12),
    ];

    [GalleryScene("screens/event/small-wheel/choice")]
    public static Node ShowChoice(Pictures pictures) => Open(pictures, tokens: 4, leftOut: [], won: []);

    /// <summary>
    /// The three exclusions match the count that the wheel allows, and all have a weight above 1.
    /// Seven tokens pay for two spins at 3 each.
    /// </summary>
    [GalleryScene("screens/event/small-wheel")]
    public static Node Show(Pictures pictures) => Open(pictures, tokens: 7, leftOut: [0, 4, 9], won: [2]);

    /// <summary>
    /// One token is less than the 3 that a spin costs.
    /// </summary>
    [GalleryScene("screens/event/small-wheel/no-tokens")]
    public static Node ShowWithoutTokens(Pictures pictures) => Open(pictures, tokens: 1, leftOut: [0, 4, 9], won: [2, 7]);

    /// <summary>
    /// Three excluded and seven won fields cover all ten, so the five tokens have nothing left to
    /// win.
    /// </summary>
    [GalleryScene("screens/event/small-wheel/all")]
    public static Node ShowAll(Pictures pictures) => Open(pictures, tokens: 5, leftOut: [0, 4, 9], won: [1, 2, 3, 5, 6, 7, 8]);

    private static Node Open(Pictures pictures, int tokens, int[] leftOut, int[] won)
    {
        AccountScenes.SignIn();
        var player = SocialUtils.player;
        player.challenges.SetInfo(new()
        {
            items = [new() { id = Number, phase = (int)ChallengePhase.Active, seasonId = 15, sec = Seconds, tokens = tokens }],
        });
        player.SetEvents(
        [
            new()
            {
                id = Number, name = "Attic", picture = "event/attic", color = "#5c5a8a", seasonId = 15, tokensForVictory = 1,
                smallWheel = new()
                {
                    exclusionsCount = 3,
                    spinCost = new() { eventTokens = new() { challengeId = Number, count = 3 } },
                    items = [.. fields.Select((field, index) => new MiniRouletteContentItemTO.Item
                    {
                        weight = field.weight, cargo = CraftManager.MakeCargo(field.type, field.id, field.value),
                        availableForExclusion = field.weight > 1, excluded = leftOut.Contains(index), claimed = won.Contains(index),
                    })],
                },
            },
        ]);
        return EventScenes.Open(pictures, Number);
    }
}
