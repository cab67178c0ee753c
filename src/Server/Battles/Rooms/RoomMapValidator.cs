using KX.Engine;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Battles.Rooms;

/// <summary>Checks the maps that hosts have made, before anybody else gets them.</summary>
internal sealed class RoomMapValidator(MatchServer server)
{
    /// <summary>How many seconds of a player's allowance a map uses up. Nobody makes more than a few maps in a minute by hand.</summary>
    public const int Cost = 12;

    private const int MaxAtOnce = 5;

    private readonly PlayerRateLimits playerRateLimits = new(server.gameServer.clock.GetUnixTime, perSecond: 1, atOnce: MaxAtOnce * Cost);

    /// <summary>Where maps are checked, which takes a while.</summary>
    private readonly WorkQueue workQueue = new(maxParallel: 1);

    /// <summary>Makes maps from the same address wait for each other, so that they hardly delay those from other addresses.</summary>
    private readonly KeyLocks<string> addresses = new();

    /// <param name="pack">The pack in Base64.</param>
    /// <exception cref="RefusedException">The map can't be played, or the player sends too many.</exception>
    public async Task<MapHeader> Read(long person, string pack)
    {
        if (!playerRateLimits.Take(person, Cost))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player sends too many maps", ErrorKey.AskedTooOften);
        using var heldLock = await addresses.Enter(server.GetAddress(person));
        return await workQueue.Do(() => Read(pack));
    }

    private MapHeader Read(string pack)
    {
        try
        {
            return server.records.packs!.Add(Convert.FromBase64String(pack));
        }
        catch (Exception error) when (error is InvalidDataException or FormatException)
        {
            throw new RefusedException(ErrorCode.BAD_REQUEST, error.Message, ErrorKey.MapFaulty);
        }
    }
}
