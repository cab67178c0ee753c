using KX;

namespace VL2.UI.Wheel;

/// <summary>Knows in which colour each field is painted, on the wheel and in a list beside it.</summary>
internal static class WheelColors
{
    /// <summary>The chance below which a field is golden.</summary>
    private const float Seldom = 0.025f;

    private static readonly Color gold = Color.Parse("#ffc83a");
    private static readonly Color[] paints = [.. new[] { "#c8553d", "#e9cf9f", "#4f8a86", "#d98e3f", "#7d9a4a" }.Select(Color.Parse)];

    public static Color[] Choose(IEnumerable<float> chances)
        => [.. chances.Select((chance, place) => chance is > 0 and < Seldom ? gold : paints[place % paints.Length])];
}
