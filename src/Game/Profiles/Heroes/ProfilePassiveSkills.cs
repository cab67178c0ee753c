using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The levels of the skills that work in all matches.</summary>
public sealed class ProfilePassiveSkills
{
    public int[] values { get; private set; } = [];

    public void SetData(int[]? data) => values = data is { Length: > 0 } ? data : values;
}
