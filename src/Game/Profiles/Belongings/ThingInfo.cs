using KX.Content;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>A trophy. Its description tells its story.</summary>
public sealed class ThingInfo : DatabaseServerItemInfo<ThingInfo>
{
    /// <summary>What to do for it.</summary>
    public LocalizationKey wayToWin;

    /// <summary>A page of the web that belongs to it, such as that of whoever gives it away, and what stands on the way there.</summary>
    public string? url;
    public LocalizationKey button;

    /// <summary>Whoever has none yet sees this one waiting for them.</summary>
    public bool isFirst;

    /// <summary>Few have it, and it shines.</summary>
    public bool isRare;
}
