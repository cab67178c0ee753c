using KX.Content;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>A trophy. Its description tells its story.</summary>
public sealed class ThingInfo : DatabaseServerItemInfo<ThingInfo>
{
    /// <summary>What to do for it.</summary>
    public LocalizationKey wayToWin;

    /// <summary>Whoever has none yet sees this one waiting for them.</summary>
    public bool isFirst;

    /// <summary>Few have it, and it shines.</summary>
    public bool isRare;
}
