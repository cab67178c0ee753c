using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// Newcomers take along the one card that a lesson has taught them. With each victory another slot fills, and what lies in it is introduced before
/// its first battle.
/// </summary>
public static class LearntCards
{
    private const string CountKey = "Guide.Cards";

    /// <summary>Victories after which the second card comes. The lessons come before.</summary>
    private const int LessonsWon = 3;

    /// <summary>The order in which the slots fill.</summary>
    private static readonly int[] order = [2, 0, 1, 3, Deck.TalentSlot];

    /// <summary>The slots whose cards stay at home.</summary>
    public static int[] emptySlots => order[introduced..];

    private static LocalProfile profile => SocialUtils.player;

    /// <summary>How many slots are filled. What the last victory has filled counts at once.</summary>
    private static int count => introduced + (isNext ? 1 : 0);

    /// <summary>Whether the next slot is filled now, and its card comes along for the first time.</summary>
    private static bool isNext => introduced < order.Length && victories >= LessonsWon - 1 + introduced;

    private static int victories => profile.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Victories);

    /// <summary>How many cards the player knows. Players who had won more before anybody counted know all.</summary>
    private static int introduced
    {
        get
        {
            if (!Guidance.isGradual) return order.Length;
            if (profile.binDataRaw.Get(CountKey) is > 0 and var learnt) return int.Min((int)learnt, order.Length);
            return victories > LessonsWon ? order.Length : 1;
        }
    }

    public static bool Has(int slot) => Array.IndexOf(order, slot) < count;

    /// <summary>Introduces what comes along from now on, if the player has won something for it.</summary>
    /// <param name="goOn">Called when the player has seen it, or at once where there is nothing new.</param>
    public static void ShowNew(Pictures pictures, HeroInfo hero, Action goOn)
    {
        var learnt = introduced;
        if (learnt == order.Length) profile.binDataRaw.Set(CountKey, learnt); // nobody loses a card with which they have fought
        if (!isNext || new PlayerDeck(hero)[order[learnt]] is not { } card)
        {
            goOn();
            return;
        }
        profile.binDataRaw.Set(CountKey, learnt + 1);
        WindowSystem.Show<NewCardScreen>(screen => screen.OnParametersPass(pictures, card), _ => goOn());
    }
}
