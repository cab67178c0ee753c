using KX.Engine;
using VL2.Gameplay.Host;

namespace VL2.Gameplay;

/// <summary>
/// Lets a match follow the frames in which it is shown. One with other people goes on whatever happens here; else nothing
/// happens in a standstill that the player couldn't answer.
/// </summary>
public sealed class FrameClock(bool isShared = false) : IBattleClock
{
    public long now => (long)((isShared ? Frame.RealTime : Frame.UnscaledTime) * 1000);
}
