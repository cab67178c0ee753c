namespace VL2.ServerApi;

/// <summary>How new players unlock the slots of their cards: they begin with one, and victories bring the others.</summary>
public static class SlotUnlockOrder
{
    /// <summary>The number of victories in the lessons. The last of them unlocks the second slot.</summary>
    public const int LessonsWon = 3;

    /// <summary>The slots in the order in which they are unlocked. The last one is for the talent.</summary>
    public static readonly int[] all = [2, 0, 1, 3, 4];

    /// <summary>Returns the slots that a new player has unlocked.</summary>
    public static int[] FindUnlocked(int victories) => all[..Math.Clamp(victories - LessonsWon + 2, 1, all.Length)];
}
