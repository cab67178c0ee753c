using System.Numerics;

namespace Bench;

/// <summary>One line of a table: the measured value, and the target on a usual machine.</summary>
internal static class ResultTable
{
    private static string title = "", weakest = "";
    private static double worst;

    public static void PrintHead() => Console.WriteLine($"{"",-52}  measured    target");

    /// <summary>The 99th percentile.</summary>
    public static double GetPercentile99<T>(List<T> times) where T : INumber<T>
    {
        if (times.Count == 0) return double.PositiveInfinity;
        times.Sort();
        return double.CreateChecked(times[times.Count * 99 / 100]);
    }

    /// <summary>
    /// Prints a measured value beside its target. If higher values are better, pass both numbers as negative ones. A line whose text begins with a
    /// space is a detail of the last line that isn't indented.
    /// </summary>
    public static void Print(string what, double figure, double aim, string unit)
    {
        Console.WriteLine($"{what,-52} {Math.Abs(figure),9:0.###} {Math.Abs(aim),9:0.###} {unit}{(figure > aim ? "  missed" : "")}");
        if (!what.StartsWith(' ')) title = what;
        var share = figure == aim ? 1 : aim < 0 ? aim / figure : figure / aim;
        if (share > worst) (worst, weakest) = (share, what == title ? what : $"{title}:{what[1..]}");
    }

    /// <summary>Prints which figure is the worst compared to its target.</summary>
    public static void PrintWeakest() => Console.WriteLine($"The worst result, at {worst:0.0} times its target: {weakest}");
}
