namespace VL2.Rewards;

/// <summary>Knows what kinds of rewards there are, and how they are told apart, added up and shown.</summary>
public static partial class CraftManager
{
}
