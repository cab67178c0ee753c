using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Says in how many pictures an amount flies.</summary>
internal static class EffectSize
{
    /// <summary>So few are shown one by one.</summary>
    private const int Few = 10;

    private const int Most = 40, GoldOfPicture = 10;

    public static int GetCount(ResourceType type, int amount)
        => amount <= Few ? amount : System.Math.Min(Most, type == ResourceType.Gold ? amount / GoldOfPicture : amount);
}
