using Stage.Texts;
using VL2.Gameplay;
using VL2.Managers;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Campaign;

/// <summary>Data about a campaign battle for its end window.</summary>
/// <param name="medals">The highest difficulty at which the player had won the campaign map before this battle.</param>
/// <param name="isHelped">Whether friends have helped the player.</param>
public sealed record CampaignEnd(CampaignBattle battle, AIComplexity medals, bool isHelped)
{
    /// <summary>
    /// The lower difficulty at which a lost battle is repeated; null if it stays the same. It also stays where the lower one can't bring a new medal.
    /// </summary>
    public AIComplexity? lowered => AutomaticDifficulty.lowered is { } lower && lower > medals ? lower : null;

    /// <summary>
    /// Returns the data about the end of a campaign battle; null for other matches. Call this before the victory is saved, because the data contains
    /// the earlier medals.
    /// </summary>
    public static CampaignEnd? Find(BattleSetup setup) => CampaignBattle.Find(setup) is { } battle
        ? new(battle, CampaignManager.GetMaxCompletedComplexity(battle.campaign, battle.index), battle.IsHelped(setup)) : null;

    /// <summary>Returns a text that offers the help of friends, or says that they have helped; null if neither applies.</summary>
    public Func<string>? DescribeHelp(LocalStatus outcome)
    {
        var isWon = outcome == LocalStatus.Victory;
        if (isWon && isHelped) return () => Localization.Get(battle.booster!.keyFinishScreenTooltip);
        if (!isWon && !isHelped && battle.canRequestHelp) return () => Localization.Get(battle.booster!.keyCampaignDescription);
        return null;
    }
}
