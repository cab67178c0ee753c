namespace VL2.ServerApi;

/// <summary>Of things that become dearer with each one that is bought. The game shows the price by which the server sells.</summary>
public static class RisingPrice
{
    /// <param name="next">What a single one costs now.</param>
    /// <param name="rise">So much more costs each that follows.</param>
    public static int Sum(int next, int rise, int count) => next * count + rise * (count * (count - 1) / 2);
}
