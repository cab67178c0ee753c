using VL2.Database;

namespace VL2.Profiles;

/// <summary>Knows in which tries of something new the player takes part, as their profile says. Of all variants, everybody sees the fifth.</summary>
internal sealed class PlayerGroups(LocalProfile profile) : IPlayerGroups
{
    public bool IsIn(TestVariantMask variants) => variants.HasFlag(TestVariantMask.E);

    public bool HasAnySplitTest(string splitTest) => profile.HasAnySplitTest(splitTest);
}
