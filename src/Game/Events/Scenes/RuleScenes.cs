/*
 * Turns the sample event into a series of battles, each under its own rules and with its own
 * reward. Show opens the event through EventScenes, replaces the road and the goods with a group
 * of challenges, and then turns to the page of that group. Challenges are placed by their order in
 * the array, and GetStatus derives the state of each from that place.
 */
using Stage.Drawing;
using Stage.Scene;
using VL2.Events.Rules;
using VL2.Gallery;
using VL2.Gameplay.Modules.Mods;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Scenes;

/// <summary>An event with one set of rules after another. The player has won under the first two, and can take one reward.</summary>
internal static class RuleScenes
{
    /// <summary>
    /// The order is the order of play. Show picks the limits on heroes, maps and modes by the
    /// numbers 108, 102 and 113, so a changed number loses its limit.
    /// </summary>
    private static readonly (int rules, GiftType type, int id, int value)[] challenges =
    [
        (116, GiftType.Gold, 0, 40), (109, GiftType.Card, 0, 5), (106, GiftType.Gems, 0, 2), (102, GiftType.Soul, 0, 5),
        (108, GiftType.Chest, 12, 1), (113, GiftType.Gems, 0, 3),
    ];

    [GalleryScene("screens/event/rules")]
    public static Node Show(Pictures pictures)
    {
        var land = EventScenes.ShowNext(pictures);
        var rules = CurrentEvent.Find(EventScenes.Number)!.rules;
        (rules.name, rules.picture, rules.color) = ("TopsyTurvy", "event/topsy-turvy", "#4a7a8c");
        rules.steps = null;
        rules.goods = null;
        // Rules 106 belong to the challenge at index 2, which is also the current step below, so
        // these two must change together.
        rules.battle = new() { rules = [106], tokens = 3 };
        rules.ruleGroup = new()
        {
            id = 1, clientId = 1, challengeId = EventScenes.Number,
            phase = (byte)CustomRulesPhase.InProgress, currentStep = new() { challengeIndex = 2 },
            lifes = 2, lifesMax = 3,
            finalDrops = [CraftManager.MakeCargo(GiftType.Chest, 13, 1), CraftManager.MakeCargo(GiftType.Emotion, 3, 1),
                CraftManager.MakeCargo(GiftType.Gold, 0, 120)],
            challenges = [.. challenges.Select((challenge, place) => new ChallengeGroupItem.ChallengeItem
            {
                clientId = challenge.rules,
                allowedHeroes = challenge.rules == 108 ? [4, 8] : [],
                allowedMaps = challenge.rules == 102 ? [6] : [],
                allowedModes = challenge.rules == 113 ? ModType.Domination : ModType.Any,
                steps =
                [
                    new() { status = (byte)GetStatus(place), drop = CraftManager.MakeCargo(challenge.type, challenge.id, challenge.value) },
                    .. place == challenges.Length - 1 ? [new() { drop = CraftManager.MakeCargo(GiftType.Gems, 0, 5) }]
                        : Array.Empty<ChallengeGroupItem.ChallengeItem.Step>(),
                ],
            })],
        };
        SocialUtils.player.SetEvents([rules]);
        // The page is chosen after SetEvents, when the player already has the group of rules.
        EventScenes.Turn<RuleGroupPage>();
        return land;
    }

    /// <summary>
    /// Place 0 is finished and place 1 waits for its reward, which makes place 2 the first one
    /// still to be played.
    /// </summary>
    private static CustomRulesStatus GetStatus(int place)
        => place switch { 0 => CustomRulesStatus.Complete, 1 => CustomRulesStatus.TakeAwait, _ => CustomRulesStatus.NotStarted };
}
