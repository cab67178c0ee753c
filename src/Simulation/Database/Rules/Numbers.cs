namespace VL2.Database;

internal static class Numbers
{
    /// <summary>Also for those who write 0 where a rule should count each time.</summary>
    public static long Remainder(long number, long divisor) => divisor switch { 0 => number, -1 => 0, _ => number % divisor };
}
