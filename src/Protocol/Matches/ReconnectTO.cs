/*
 * Asks to return to a room, with the last tick as the point to resume from.
 */
namespace VL2.ServerApi;

public sealed class ReconnectTO : ModelTO
{
    public long roomId;
    public long lastTick;
}
