using System.Numerics;

namespace Bench;

/// <summary>One line of a table: what was measured here, and what it should be on a usual machine.</summary>
internal static class Figure
{
    private static string title = "", weakest = "";
    private static double worst;

    public static void PrintHead() => Console.WriteLine($"{"",-52}      here       aim");

    /// <summary>What all but one of a hundred times stay below.</summary>
    public static double GetMost<T>(List<T> times) where T : INumber<T>
    {
        if (times.Count == 0) return double.PositiveInfinity;
        times.Sort();
        return double.CreateChecked(times[times.Count * 99 / 100]);
    }

    /// <summary>What should be large is given below 0. Lines that begin with blanks tell more about the one before them.</summary>
    public static void Print(string what, double figure, double aim, string unit)
    {
        Console.WriteLine($"{what,-52} {Math.Abs(figure),9:0.###} {Math.Abs(aim),9:0.###} {unit}{(figure > aim ? "  missed" : "")}");
        if (!what.StartsWith(' ')) title = what;
        var share = figure == aim ? 1 : aim < 0 ? aim / figure : figure / aim;
        if (share > worst) (worst, weakest) = (share, what == title ? what : $"{title}:{what[1..]}");
    }

    /// <summary>Which of all figures is the first to miss its aim when there is more to do.</summary>
    public static void PrintWeakest() => Console.WriteLine($"What gives way first ({worst:0.0} times its aim): {weakest}");
}
