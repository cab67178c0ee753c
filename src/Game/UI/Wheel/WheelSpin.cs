namespace VL2.UI.Wheel;

/// <summary>The rotation of a wheel until a position on it is at the top. It starts fast and slows down. All angles are in turns.</summary>
/// <param name="place">The target position, clockwise from the top of the wheel.</param>
/// <param name="turns">The number of full rotations before the wheel stops.</param>
/// <param name="creeping">How gradually the wheel slows down. With 1, it turns at full speed until it stops.</param>
internal sealed class WheelSpin(float from, float place, int turns, float seconds, float creeping = 3.4f)
{
    private readonly float to = from + turns + Wrap(-place - from);
    private float time;

    public bool hasEnded => time >= seconds;

    public float angle => hasEnded ? Wrap(to) : float.Lerp(from, to, 1 - MathF.Pow(1 - time / seconds, creeping));

    public void Step(float elapsed) => time += elapsed;

    public void End() => time = seconds;

    public static float Wrap(float turns) => turns - MathF.Floor(turns);
}
