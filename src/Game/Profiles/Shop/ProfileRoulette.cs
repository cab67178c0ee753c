using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The daily wheel of fortune and its results.</summary>
public sealed class ProfileRoulette : ProfileSection<RouletteResponseTO>
{
    /// <summary>The positions at which the wheel has stopped today, in chronological order.</summary>
    public int[] drawn => data.drawn ?? [];
}
