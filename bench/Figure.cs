namespace Bench;

/// <summary>One line of a table: what was measured here, and what it should be on a usual machine.</summary>
internal static class Figure
{
    public static void PrintHead() => Console.WriteLine($"{"",-52}      here       aim");

    /// <summary>What should be large is given below 0.</summary>
    public static void Print(string what, double figure, double aim, string unit)
        => Console.WriteLine($"{what,-52} {Math.Abs(figure),9:0.###} {Math.Abs(aim),9:0.###} {unit}{(figure > aim ? "  missed" : "")}");
}
