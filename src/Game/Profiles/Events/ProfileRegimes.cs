using static VL2.ServerApi.ProfileResponseTO;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace VL2.Profiles;

/// <summary>Which kinds of matches can be played now.</summary>
public sealed class ProfileRegimes : ProfileSection<RegimesTO>
{
    /// <summary>The usual kinds of matches, of which one can be that of the day.</summary>
    public BattleModeItemTO[] group2 => data.group2 ?? [];

    /// <summary>The kinds of matches that friends play among themselves.</summary>
    public BattleModeItemTO[] group4 => data.group4 ?? [];

    protected override IEnumerable<double> times => group2.Select(regime => (double)regime.seconds);

    /// <summary>Seconds until one of the usual kinds comes or goes.</summary>
    public long GetSeconds(BattleModeItemTO regime)
        => GetSeconds(Array.Find(group2, item => (item.clientId, item.customId) == (regime.clientId, regime.customId)).seconds);
}
