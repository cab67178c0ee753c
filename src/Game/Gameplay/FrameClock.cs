using KX.Engine;
using VL2.Gameplay.Host;

namespace VL2.Gameplay;

/// <summary>Lets a match follow the frames in which it is shown.</summary>
public sealed class FrameClock : IBattleClock
{
    public long now => (long)(Frame.RealTime * 1000);
}
