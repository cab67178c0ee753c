namespace Tools.Players;

/// <summary>How much somebody plays, and what they spend gems on.</summary>
/// <param name="sittings">How often a day they sit down for their matches.</param>
/// <param name="buysPass">Whether they buy the pass of each season. Others save for the next hero.</param>
internal sealed record PlayerKind(string name, int matches, int sittings, bool buysPass)
{
    public static readonly PlayerKind[] all = [new("Lazy", 2, 1, false), new("Normal", 8, 2, true), new("Eager", 25, 5, true)];
}
