using KX.Engine;
using VL2.Gameplay.Host;

namespace VL2.Gameplay;

/// <summary>
/// Lets a match follow the frames in which it is shown, so that nothing happens in a standstill that the player couldn't answer. One with other
/// people follows the clock of its server.
/// </summary>
public sealed class FrameClock : IBattleClock
{
    public long now => (long)(Frame.UnscaledTime * 1000);
}
