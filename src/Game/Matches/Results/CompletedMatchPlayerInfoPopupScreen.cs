using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.UI;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>The card of somebody who has fought in a match: who they are, how it went for them, and what they had brought along.</summary>
public sealed partial class CompletedMatchPlayerInfoPopupScreen : Container
{
    private PlayedMatch match = null!;
    private PlayedMatch.Player player = null!;

    public void OnParametersPass(PlayedMatch match, PlayedMatch.Player player) => (this.match, this.player) = (match, player);

    /// <summary>How it has ended for them.</summary>
    private string DescribeEnd()
    {
        if (player.win) return Localization.Get("Card|Won");
        if (player.defeat is DefeatStatus.Surrender or DefeatStatus.Disconnect) return Localization.Get($"Card|{player.defeat}");
        return player.position > 0 ? Localization.Get("Card|Place", player.position) : Localization.Get(match.players[0].win ? "Card|Lost" : "Card|Undecided");
    }

    /// <summary>Those that they had chosen, or else the usual ones of their hero.</summary>
    private IEnumerable<(SkillDescriptionInfo card, int level)> FindCards()
    {
        var chosen = player.skills?.Where(skill => skill.clientId != 0).Select(skill => (DatabaseManager.instance.matches.FindCard(skill.clientId), skill.level));
        var cards = chosen ?? player.FindHero().startSkills.Select(card => ((HeroEquipSkillHeader?)card, 1));
        foreach (var (card, level) in cards)
            if (card?.skill?.skillDescription is { } found) yield return (found, level);
    }

    /// <summary>Rules that only they had.</summary>
    private CustomRulesInfo? FindRules()
        => player.customRulesId == 0 ? null : DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == player.customRulesId);
}
