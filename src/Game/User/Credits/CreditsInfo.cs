/*
 * Defines the credits as a database entry of sections, each with a heading and names, and gives
 * callers the sections of the first entry that passes the filter.
 */
using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;

namespace VL2.User;

[SameOnAllServers]
public sealed class CreditsInfo : DatabaseItem<CreditsInfo>
{
    /// <summary>A section with a heading and names.</summary>
    public sealed class TitlesContent
    {
        public LocalizationKey titleTitles;
        public LocalizationKey[] textTitlesNames = [];
    }

    public TitlesContent[] titles = [];
}

public sealed class CreditsManager : BaseManager<CreditsManager>
{
    /// <summary>
    /// Without an entry the result is an empty array, never null.
    /// </summary>
    public static CreditsInfo.TitlesContent[] GetTitles() => DatabaseManager.GetFilteredFirst<CreditsInfo>()?.titles ?? [];
}
