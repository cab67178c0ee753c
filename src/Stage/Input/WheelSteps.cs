namespace Stage.Input;

/// <summary>Counts whole steps of a wheel. Touchpads and fine wheels report fractions of a step, which are added up.</summary>
public struct WheelSteps
{
    private float rest;

    /// <returns>The number of steps completed by this turn.</returns>
    public int Take(float turns)
    {
        rest += turns;
        var steps = (int)rest;
        rest -= steps;
        return steps;
    }
}
