using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Summary;
using VL2.People;
using VL2.Profiles;
using VL2.UI;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>Details of a player after a match: who they are, how they did, and their hero, cards and equipment.</summary>
public sealed partial class CompletedMatchPlayerInfoPopupScreen : Container
{
    private PlayedMatch match = null!;
    private PlayedMatch.Player player = null!;

    public void OnParametersPass(PlayedMatch match, PlayedMatch.Player player) => (this.match, this.player) = (match, player);

    /// <summary>Whether the person has a profile that can be visited.</summary>
    private bool hasProfile => player is { look: not null, hasLeft: false } && ProfilePopupScreen.CanOpen(player.userId);

    /// <summary>Returns a text about the player's result.</summary>
    private string DescribeEnd()
    {
        if (player.win) return Localization.Get("Card|Won");
        if (player.defeat is DefeatStatus.Surrender or DefeatStatus.Disconnect) return Localization.Get($"Card|{player.defeat}");
        if (player.position > 0) return Localization.Get("Card|Place", player.position);
        if (match.players[0].win) return Localization.Get("Card|Lost");
        return Localization.Get(match.outcome == LocalStatus.Defeat ? "Card|Fighting" : "Card|Undecided");
    }

    /// <summary>Returns the player's cards, but on tutorial maps only the first one.</summary>
    private IEnumerable<EquippedCard> FindCards()
    {
        var cards = Equipment.Find(player.FindHero(), player.skills, player.talent, player.boosters, match.chosen?.ignoreCardsUpgrade == true);
        return match.FindMap() is { tutorial: true } ? cards.Take(1) : cards;
    }

    /// <summary>Returns a text about the player's special rules; empty if they had none.</summary>
    private string DescribeRules()
    {
        if (player.customRulesId == 0) return "";
        var rules = DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == player.customRulesId);
        return rules?.keyFinishScreenTooltip.IsNone() == false ? Localization.Get(rules.keyFinishScreenTooltip) : rules?.Describe() ?? "";
    }
}
