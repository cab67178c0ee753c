using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// Adds the card in a newly unlocked slot to the next match, if the player hasn't seen it at the end of the victory that has unlocked it. Only the
/// first card and the talent are introduced by a window, because they are of a new kind. The others are only marked in the main menu, so that they
/// don't keep the player from the match.
/// </summary>
public static class NewCardIntroduction
{
    /// <summary>Adds the new card, if there is one.</summary>
    /// <param name="onDone">
    /// Called when the player has seen the window, or immediately if there is none. Not called if the player goes back.
    /// </param>
    public static void ShowNew(Pictures pictures, HeroInfo hero, Action onDone)
    {
        UnlockedSlots.SaveIfAllIntroduced();
        if (UnlockedSlots.next is not { } slot || new PlayerDeck(hero)[slot] is not { } card)
        {
            onDone();
            return;
        }
        var isOfNewKind = UnlockedSlots.isNextOfNewKind;
        UnlockedSlots.MarkIntroduced();
        if (!isOfNewKind) onDone();
        else WindowSystem.Show<NewCardScreen>(screen => screen.OnParametersPass(pictures, card), _ => onDone());
    }
}
