using KX.Content;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>A way to something that players lack.</summary>
/// <param name="lead">Leads there, or brings it at once. Things fly from the button.</param>
internal sealed record ResourceSource(ResourceSource.Way way, PictureId icon, LocalizationKey text, LocalizationKey button, Action<WindowComponent> lead)
{
    /// <summary>What waits and costs nothing comes first, then what has to be done for it.</summary>
    public enum Way
    {
        Gift,
        Reward,
        Chest,

        /// <summary>What becomes stronger can bring something for others.</summary>
        Growth,
        Quest,
        Battle,
    }

    /// <summary>How much there is, where that is known.</summary>
    public int count { get; init; }
}
