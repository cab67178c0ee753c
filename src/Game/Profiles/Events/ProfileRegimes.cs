using static VL2.ServerApi.ProfileResponseTO;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace VL2.Profiles;

/// <summary>The match types, and whether each of them is available now.</summary>
public sealed class ProfileRegimes : ProfileSection<RegimesTO>
{
    /// <summary>The ordinary match types. One of them can be the match type of the day.</summary>
    public BattleModeItemTO[] group2 => data.group2 ?? [];

    /// <summary>The match types for friends.</summary>
    public BattleModeItemTO[] group4 => data.group4 ?? [];

    protected override IEnumerable<double> times => group2.Select(mode => (double)mode.seconds);

    /// <summary>Returns the seconds for which an ordinary match type stays the match type of the day.</summary>
    public long GetSeconds(BattleModeItemTO mode)
        => GetSeconds(Array.Find(group2, item => (item.clientId, item.customId) == (mode.clientId, mode.customId)).seconds);
}
