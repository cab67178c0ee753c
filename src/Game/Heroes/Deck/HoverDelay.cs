using KX;
using Stage.Input;

namespace VL2.Heroes;

/// <summary>Detects when the pointer stops, so that pages don't react to everything that the pointer passes.</summary>
internal sealed class HoverDelay
{
    /// <summary>Seconds for which the pointer must not move.</summary>
    private const float Delay = 0.12f;

    private Vector2 position = Pointers.mouse;
    private float rested = Delay;

    /// <summary>Returns true once for each stop of the pointer. Must be called in every frame.</summary>
    public bool HasStopped(float elapsed)
    {
        var before = rested;
        rested = position == Pointers.mouse ? rested + elapsed : 0;
        position = Pointers.mouse;
        return before < Delay && rested >= Delay;
    }
}
