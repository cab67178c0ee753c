using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The wheel of the day, and what it has drawn for the player.</summary>
public sealed class ProfileRoulette : ProfileSection<RouletteResponseTO>
{
    /// <summary>The fields at which the wheel has stopped today, the last one last.</summary>
    public int[] drawn => data.drawn ?? [];
}
