namespace VL2.UI.Wheel;

/// <summary>How a wheel turns until a place on it stands at the top. It starts fast, and creeps at the end. All is counted in turns.</summary>
/// <param name="place">The place on the wheel, from the wheel's own top the way the clock goes.</param>
/// <param name="turns">How often the wheel goes around before it goes on to the place.</param>
/// <param name="creeping">The higher it is, the longer the end of the way takes. At 1 the wheel stops at full speed.</param>
internal sealed class WheelRun(float from, float place, int turns, float seconds, float creeping = 3.4f)
{
    private readonly float to = from + turns + Wrap(-place - from);
    private float time;

    public bool hasEnded => time >= seconds;

    public float angle => hasEnded ? Wrap(to) : float.Lerp(from, to, 1 - MathF.Pow(1 - time / seconds, creeping));

    public void Step(float elapsed) => time += elapsed;

    public void End() => time = seconds;

    public static float Wrap(float turns) => turns - MathF.Floor(turns);
}
