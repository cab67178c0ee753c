using Stage.Texts;
using VL2.Gameplay;
using VL2.Managers;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Campaign;

/// <summary>A battle of the campaign that is over.</summary>
/// <param name="stars">The stars that the player had on this map before.</param>
/// <param name="isHelped">Whether friends have helped the player.</param>
public sealed record CampaignEnd(CampaignBattle battle, AIComplexity stars, bool isHelped)
{
    /// <summary>
    /// How a battle of the campaign has ended; null for other matches. It has to be found before the server and the profile hear of the end.
    /// </summary>
    public static CampaignEnd? Find(BattleSetup setup) => CampaignBattle.Find(setup) is { } battle
        ? new(battle, CampaignManager.GetMaxCompletedComplexity(battle.campaign, battle.index), battle.IsHelped(setup)) : null;

    /// <summary>Tells who would come if the player asked, or who has to be thanked; null when nobody is needed.</summary>
    public Func<string>? TellOfHelp(LocalStatus outcome)
    {
        var isWon = outcome == LocalStatus.Victory;
        if (isWon && isHelped) return () => Localization.Get(battle.booster!.keyFinishScreenTooltip);
        if (!isWon && !isHelped && battle.canBeHelped) return () => Localization.Get(battle.booster!.keyCampaignDescription);
        return null;
    }
}
