using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Introduces the card in a newly unlocked slot, before the next match.</summary>
public static class NewCardIntroduction
{
    /// <summary>Introduces the new card, if there is one.</summary>
    /// <param name="onDone">Called when the player takes the card along, or immediately if there is none. Not called if the player goes back.</param>
    public static void ShowNew(Pictures pictures, HeroInfo hero, Action onDone)
    {
        UnlockedSlots.SaveIfAllIntroduced();
        if (UnlockedSlots.next is not { } slot || new PlayerDeck(hero)[slot] is not { } card)
        {
            onDone();
            return;
        }
        UnlockedSlots.MarkIntroduced();
        WindowSystem.Show<NewCardScreen>(screen => screen.OnParametersPass(pictures, card), _ => onDone());
    }
}
