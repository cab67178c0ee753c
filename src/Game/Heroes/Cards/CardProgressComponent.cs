using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>How many copies of a card the player has, and how many the next level takes.</summary>
public sealed class CardProgressComponent : ProgressComponent
{
    private int clientId;

    public void SetInfo(ProfileSkill skill)
    {
        var isSame = clientId == skill.clientId;
        clientId = skill.clientId;
        color = skill.hasCardsForUpgrade || skill.isMaxLevel ? Theme.good : Theme.accent;
        if (skill.nextLevel is { } next)
        {
            label.SetValue(skill.cards, $"{{0:#,0}} / {Localization.Write(next.cards)}", countUp: isSame);
            Fill((float)skill.cards / next.cards, isSame);
        }
        else
        {
            label.SetText("Deck|TopLevel");
            Fill(1, isSame);
        }
    }

    private void Fill(float share, bool isCounting)
    {
        if (isCounting) AnimateTo(share);
        else SetValue(share);
    }
}
