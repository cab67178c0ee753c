using KX.Engine;
using Stage.Texts;

namespace VL2.Managers;

// The options that the player can choose from.
public sealed partial class Settings
{
    private static readonly float[] armyPercents = [0.25f, 0.5f, 0.75f, 1];

    /// <summary>The shares of the display's width and height that <see cref="resolutions"/> offers.</summary>
    public static IReadOnlyList<float> scales { get; } = [0.5f, 0.75f, 1];

    /// <summary>
    /// The share of decorative particles, such as snowflakes, that a battle shows at each quality. The first quality shows all of them.
    /// </summary>
    public static IReadOnlyList<float> qualities { get; } = [1, 0.35f];

    /// <summary>The display's own resolution, and lower ones for slow machines.</summary>
    public static IReadOnlyList<Resolution> resolutions => [.. scales.Select(Resolution.OfDisplay)];

    public static string[] GetArmyPercentList() => ["25%", "50%", "75%", "100%"];

    public static int[] GetFPSValues() => [30, 60];

    public static string[] GetFPSList() => [.. GetFPSValues().Select(value => $"{value}")];

    public static string[] GetUISizes() => [.. InterfaceSize.all.Select(size => Localization.Get(size.title))];

    public static string[] GetResolutionList() => [.. resolutions.Select(resolution => $"{resolution.width}x{resolution.height}")];

    public static string[] GetQualityList()
        => [Localization.Get("Settings|Quality|Rich"), Localization.Get("Settings|Quality|Plain")];

    public float GetParticleDensity() => qualities[ClampIndex(qualityIndex, qualities.Count)];

    public float GetCurrentScale() => scales[ClampIndex(resolutionIndex, scales.Count)];

    /// <summary>The share of a garrison that is sent; 0 for an invalid index.</summary>
    public float GetArmyPercent() => armyPercents.ElementAtOrDefault(armyPercentIndex);

    /// <summary>Saves the share of a garrison that the player has chosen in a match.</summary>
    public void SetArmyPercentIndex(float value)
    {
        armyPercentIndex = int.Max(0, Array.IndexOf(armyPercents, value));
        UsersManager.instance.Save(byHand: false);
    }

    private static int ClampIndex(int index, int count) => int.Clamp(index, 0, count - 1);

    public readonly record struct Resolution(int width, int height, int refreshRate)
    {
        internal static Resolution OfDisplay(float share)
            => new((int)(Screen.displaySize.x * share), (int)(Screen.displaySize.y * share), Screen.refreshRate);
    }
}
