namespace Server.Economy;

/// <summary>Cards that some events bring, each for one battle.</summary>
public sealed class Boosters
{
    /// <summary>Those that there can be, by their numbers.</summary>
    [NeverNone] public required int[] cards;

    /// <summary>They are as good in everybody's hands.</summary>
    public required int level;

    /// <summary>So many of each somebody can have at once.</summary>
    public required int most;

    /// <summary>So long no battle uses up a new one.</summary>
    public required int freshHours;

    /// <summary>For each that is left when the event is over.</summary>
    public required int gold;

    /// <summary>Each day one of them is there for everybody.</summary>
    internal int GetOfTheDay(int day) => cards[day % cards.Length];
}
