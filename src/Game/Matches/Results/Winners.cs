using Stage.Texts;
using VL2.Gameplay;
using VL2.Gameplay.Story;

namespace VL2.Matches;

/// <summary>Says who of the people here has won. Where several play at one machine, "victory" doesn't say whose it is.</summary>
public static class Winners
{
    /// <returns>The words; null where all people here have won or lost together.</returns>
    public static string? Describe(PlayedMatch match)
    {
        var people = Array.FindAll(match.players, player => player.isPerson);
        var winners = Array.FindAll(people, player => player.win).OrderBy(player => player.userId).ToArray();
        if (winners.Length == people.Length) return null;
        return winners switch
        {
            [] => null,
            [var one] => Localization.Get("Match|Winner", PeopleHere.GetNumber(one.userId)),
            [var one, var other, ..] => Localization.Get("Match|Winners", PeopleHere.GetNumber(one.userId), PeopleHere.GetNumber(other.userId)),
        };
    }
}
