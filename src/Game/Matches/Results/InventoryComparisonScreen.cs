using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Summary;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>The equipment of two players of a match, side by side.</summary>
public sealed class InventoryComparisonScreen : Container
{
    private const float MinColumnWidth = 540, FaceSize = 64;

    private PlayedMatch match = null!;
    private PlayedMatch.Player[] sides = [];

    public void OnParametersPass(PlayedMatch match, PlayedMatch.Player player) => (this.match, sides) = (match, FindSides(match, player));

    /// <summary>
    /// Returns the players to compare: the given player and the local player. If the local player is given, the other one is preferably a player with
    /// the opposite result.
    /// </summary>
    internal static PlayedMatch.Player[] FindSides(PlayedMatch match, PlayedMatch.Player player)
    {
        var others = match.players.Where(other => other != player).OrderBy(other => other.win == player.win);
        var other = match.me != player ? match.me : others.FirstOrDefault();
        return other == null ? [player] : [player, other];
    }

    protected override void BuildLayout(UiBuilder ui)
        => ui.Page("Profile|Bags", ui.Columns(MinColumnWidth, [.. sides.Select(side => CreateBag(ui, side))])).Back(new BackButtonComponent());

    private WindowObject CreateBag(UiBuilder ui, PlayedMatch.Player side)
    {
        var (portrait, name, bag) = (new SidePortrait(), new PremiumUsernameComponent { role = TextRole.Heading }, new BagOverviewComponent());
        portrait.SetSide(match, side, match.IsAlly(side));
        name.SetInfo(match.GetName(side), side.look?.isPremium == true);
        bag.SetInfo(HeroInventoryManager.Open(side.heroClientId, side.gear, side.forged), side.heroLevel);
        return ui.Panel(PanelKind.Wood, ui.Row(portrait.Size(FaceSize, FaceSize), name.Grow().Align(Align.Center)), bag.Grow());
    }
}
