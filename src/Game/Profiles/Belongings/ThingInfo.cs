using KX.Content;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>A trophy. Its description tells its story.</summary>
public sealed class ThingInfo : DatabaseServerItemInfo<ThingInfo>
{
    /// <summary>What to do to win the trophy.</summary>
    public LocalizationKey wayToWin;

    /// <summary>A page of the web that belongs to the trophy, such as that of whoever gives it away, and what stands on the button to it.</summary>
    public string? url;
    public LocalizationKey button;

    /// <summary>Whether players who have no trophy yet see this one waiting for them.</summary>
    public bool isFirst;

    /// <summary>Whether few people have the trophy. It shines.</summary>
    public bool isRare;
}
