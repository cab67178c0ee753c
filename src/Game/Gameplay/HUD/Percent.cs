namespace VL2.Gameplay.HUD;

/// <summary>Strengths as players read them: a factor of 1.25 is 125%.</summary>
internal static class Percent
{
    public static int Of(float factor) => (int)MathF.Round(factor * 100);
}
