using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Campaign;

/// <summary>Asks before a battle whether friends come along. It isn't seen where they can't.</summary>
public sealed class HelpChoiceComponent : CheckboxComponent
{
    public HelpChoiceComponent()
    {
        SetText("Campaign|Help");
        purpose = () => (default, Tell());
    }

    /// <param name="isHelped">Whether friends are there already.</param>
    public void SetInfo(CampaignBattle battle, bool isHelped = false)
    {
        active = battle.canBeHelped && !isHelped;
        SetSilently(battle.isHelpWanted);
        SetCallback(isWanted =>
        {
            battle.isHelpWanted = isWanted;
            if (isWanted) Explain();
        });
    }

    /// <summary>Tells what the neighbours do and what that costs.</summary>
    private static string Tell() => $"{Localization.Get("Neighbours|Help")} {Localization.Get("Campaign|HelpCost")}";

    /// <summary>Says so above the button with which the player goes on.</summary>
    private void Explain()
    {
        var words = new TextComponent();
        words.SetText(Tell);
        Tips.Explain(this, words, TipPriority.Up);
    }
}
