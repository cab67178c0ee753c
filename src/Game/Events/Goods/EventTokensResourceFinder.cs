/*
 * Lists the ways to earn or buy missing event tokens. For each missing part of type
 * ChallengeToken, Find looks up the event by customId and joins the results of FindEarned and
 * FindPass, in that order. An event that is not found contributes nothing.
 */
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.Rewards.ResourceSource;

namespace VL2.Events.Goods;

/// <summary>Finds ways to get event tokens: the event's quests, victories, and its pass.</summary>
internal sealed class EventTokensResourceFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => from tokens in missing
           where tokens.type == GiftType.ChallengeToken
           let current = CurrentEvent.Find(tokens.customId)
           where current != null
           from source in (ResourceSource[])[.. FindEarned(current), .. FindPass(current)]
           select source;

    private static IEnumerable<ResourceSource> FindEarned(CurrentEvent current)
    {
        // Quests and victories are offered only while the event is active. FindPass has no such
        // check, so the pass can be offered in other phases too.
        if (current.phase != ChallengePhase.Active) yield break;
        if (current.rules.quests is [_, ..])
            yield return new(Way.Quest, "icon/scroll", "Finder|EventQuests", "Finder|Look", _ => HomeScreen.current?.OpenQuests(current.number));
        if (current.rules.tokensForVictory is > 0 and var count)
            yield return new(Way.Battle, "icon/sword", "Finder|EventVictories", "Finder|Play", _ => HomeScreen.current?.Open(HomeScreen.Play))
            {
                amount = new(count, count),
            };
    }

    /// <summary>Finds the event's pass, if it includes tokens.</summary>
    private static IEnumerable<ResourceSource> FindPass(CurrentEvent current)
    {
        // Needs both a pass and a positive number of tokens paid at once; a pass that brings 0
        // tokens is not a source.
        if (current.rules is not { pass: { } pass, passBuyTokensNow: > 0 and var count }) yield break;
        CargoTO[] content = [CraftManager.MakeCargo(GiftType.EventPass, current.number, 0),
            CraftManager.MakeCargo(GiftType.ChallengeToken, current.number, count)];
        yield return new(Way.Pass, "icon/ticket", "Finder|EventPass", content, pass.price!, button => PurchasesManager.Buy(button, pass.id))
        {
            amount = new(count, count),
        };
    }
}
