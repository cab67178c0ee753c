using VL2.Gameplay.Modules;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The slots whose cards the player can use. New players start with one slot, and victories unlock the others.</summary>
public static class UnlockedSlots
{
    private const string CountKey = "Guide.Cards";

    private const int LessonsWon = SlotUnlockOrder.LessonsWon;

    private static readonly int[] order = SlotUnlockOrder.all;

    /// <summary>The slots that stay empty in battles, because their cards weren't introduced to the player yet.</summary>
    public static int[] emptySlots => order[introduced..];

    /// <summary>The unlocked slot whose card has to be introduced next; null if there is none.</summary>
    public static int? next => isNext ? order[introduced] : null;

    /// <summary>Whether the <see cref="next"/> slot is the first one after the lessons, or the one for the talent.</summary>
    public static bool isNextOfNewKind => introduced == 1 || next == SkillsModule.TalentSlot;

    /// <summary>Whether there is more than one slot, so that the player has cards to choose.</summary>
    public static bool hasSeveral => count > 1;

    private static LocalProfile profile => SocialUtils.player;

    /// <summary>The number of unlocked slots, including <see cref="next"/>.</summary>
    private static int count => introduced + (isNext ? 1 : 0);

    private static bool isNext => introduced < order.Length && victories >= LessonsWon - 1 + introduced;

    private static int victories => profile.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Victories);

    /// <summary>How many cards count as introduced to the player. Their slots are the first ones in <see cref="order"/>.</summary>
    private static int introduced
    {
        get
        {
            if (!Onboarding.isGradual) return order.Length;
            if (profile.binDataRaw.Get(CountKey) is > 0 and var learnt) return int.Min((int)learnt, order.Length);
            return victories > LessonsWon ? order.Length : 1;
        }
    }

    public static bool Has(int slot) => Array.IndexOf(order, slot) < count;

    /// <summary>Returns how many more victories the player needs to unlock a slot.</summary>
    public static int CountVictoriesTo(int slot)
    {
        var place = Array.IndexOf(order, slot);
        return int.Max(place - count + 1, LessonsWon - 1 + place - victories);
    }

    /// <summary>Remembers that the card in the <see cref="next"/> slot was introduced.</summary>
    public static void MarkIntroduced() => profile.binDataRaw.Set(CountKey, introduced + 1);

    /// <summary>If all cards count as introduced, stores this, so that none of their slots is locked again later.</summary>
    public static void SaveIfAllIntroduced()
    {
        if (introduced == order.Length) profile.binDataRaw.Set(CountKey, order.Length);
    }
}
