using VL2.Gameplay.Modules;

namespace VL2.Profiles;

/// <summary>
/// The slots from which cards come along. Newcomers have one, with the card that a lesson has taught them, and with each victory another one fills.
/// </summary>
public static class OpenSlots
{
    private const string CountKey = "Guide.Cards";

    /// <summary>Victories after which the second card comes. The lessons come before.</summary>
    private const int LessonsWon = 3;

    /// <summary>The order in which the slots fill.</summary>
    private static readonly int[] order = [2, 0, 1, 3, SkillsModule.TalentSlot];

    /// <summary>The slots whose cards stay at home.</summary>
    public static int[] emptySlots => order[introduced..];

    /// <summary>The slot that is filled now, and whose card comes along for the first time; null if there is none.</summary>
    public static int? next => isNext ? order[introduced] : null;

    private static LocalProfile profile => SocialUtils.player;

    /// <summary>How many slots are filled. What the last victory has filled counts at once.</summary>
    private static int count => introduced + (isNext ? 1 : 0);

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

    /// <summary>How many victories it still takes until a closed slot opens.</summary>
    public static int CountVictoriesTo(int slot)
    {
        var place = Array.IndexOf(order, slot);
        return int.Max(place - count + 1, LessonsWon - 1 + place - victories);
    }

    /// <summary>Remembers that the card in the <see cref="next"/> slot was introduced.</summary>
    public static void Introduce() => profile.binDataRaw.Set(CountKey, introduced + 1);

    /// <summary>Remembers that all are open, if they are: nobody loses a card with which they have fought.</summary>
    public static void KeepAll()
    {
        if (introduced == order.Length) profile.binDataRaw.Set(CountKey, order.Length);
    }
}
