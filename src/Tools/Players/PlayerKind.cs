namespace Tools.Players;

/// <summary>A type of player: how much they play, and what they spend gems on.</summary>
/// <param name="sessionsPerDay">Sessions per day.</param>
/// <param name="buysPass">Whether they buy each season's pass, instead of saving for the next hero.</param>
internal sealed record PlayerKind(string name, int matches, int sessionsPerDay, bool buysPass)
{
    public static readonly PlayerKind[] all = [new("Lazy", 2, 1, false), new("Normal", 8, 2, true), new("Eager", 25, 5, true)];
}
