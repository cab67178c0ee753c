/*
 * Returns the sections of the first credits entry that passes the filter, or an empty array
 * without one.
 */
using VL2.Database.Managers;
using VL2.Managers;

namespace VL2.User;

/// <summary>Knows who made the game.</summary>
public sealed class CreditsManager : BaseManager<CreditsManager>
{
    public static CreditsInfo.TitlesContent[] GetTitles() => DatabaseManager.GetFilteredFirst<CreditsInfo>()?.titles ?? [];
}
