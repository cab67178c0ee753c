using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Introduces what lies in a slot that a victory has opened, before its first battle.</summary>
public static class LearntCards
{
    /// <summary>Introduces what comes along from now on, if the player has won something for it.</summary>
    /// <param name="goOn">Called when the player has seen it, or at once where there is nothing new.</param>
    public static void ShowNew(Pictures pictures, HeroInfo hero, Action goOn)
    {
        OpenSlots.KeepAll();
        if (OpenSlots.next is not { } slot || new PlayerDeck(hero)[slot] is not { } card)
        {
            goOn();
            return;
        }
        OpenSlots.Introduce();
        WindowSystem.Show<NewCardScreen>(screen => screen.OnParametersPass(pictures, card), _ => goOn());
    }
}
