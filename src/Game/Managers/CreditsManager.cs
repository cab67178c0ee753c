/*
 * Returns the titles of the first CreditsInfo that the database yields, or an empty array without
 * them.
 */
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Managers;

/// <summary>Knows who made the game.</summary>
public sealed class CreditsManager : BaseManager<CreditsManager>
{
    public static CreditsInfo.TitlesContent[] GetTitles() => DatabaseManager.GetFilteredFirst<CreditsInfo>()?.titles ?? [];
}
