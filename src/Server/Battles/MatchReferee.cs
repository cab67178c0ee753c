using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>
/// Plays a match once more from its commands, as far as these are known to everybody. So the server knows by itself how it stands.
/// </summary>
internal sealed class MatchReferee(MatchRecords records, Matching.Result match)
{
    public readonly Battle battle = new(records.Create(match, match.CreateParameters()));

    /// <param name="commands">All up to this tick.</param>
    public void PlayUntil(long tick, IReadOnlyList<NetworkPackage> commands) => throw new NotImplementedException();
}
