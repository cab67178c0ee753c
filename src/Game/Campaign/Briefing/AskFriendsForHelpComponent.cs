using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Campaign;

/// <summary>A checkbox to ask friends for help in a battle. It is hidden if the player can't ask for help.</summary>
public sealed class AskFriendsForHelpComponent : CheckboxComponent
{
    public AskFriendsForHelpComponent()
    {
        SetText("Campaign|Help");
        purpose = () => (default, Describe());
    }

    /// <param name="isHelped">Whether friends already help in the battle.</param>
    public void SetInfo(CampaignBattle battle, bool isHelped = false)
    {
        active = battle.canRequestHelp && !isHelped;
        SetWithoutNotify(battle.isHelpWanted);
        SetCallback(isWanted =>
        {
            battle.isHelpWanted = isWanted;
            if (isWanted) Explain();
        });
    }

    /// <summary>Returns how friends help, and how often.</summary>
    private static string Describe() => $"{Localization.Get("Neighbours|Help")} {Localization.Get("Campaign|HelpCost")}";

    /// <summary>Shows the explanation above the checkbox.</summary>
    private void Explain()
    {
        var words = new TextComponent();
        words.SetText(Describe);
        Tips.Explain(this, words, TipSide.Up);
    }
}
