using KX;
using Stage.Input;

namespace VL2.Heroes;

/// <summary>Tells when the pointer comes to rest. Whoever only passes something on the way to another place doesn't stop there.</summary>
internal sealed class RestingPointer
{
    /// <summary>Seconds that the pointer has to rest.</summary>
    private const float Patience = 0.12f;

    private Vector2 place = Pointers.mouse;
    private float rested = Patience;

    /// <summary>Says once for each stop that the pointer has come to rest. It is called in each frame.</summary>
    public bool HasStopped(float elapsed)
    {
        var before = rested;
        rested = place == Pointers.mouse ? rested + elapsed : 0;
        place = Pointers.mouse;
        return before < Patience && rested >= Patience;
    }
}
