using Stage.Windows;

namespace VL2.Rewards;

/// <summary>Finds the counter to which a resource flies, wherever that is on the screen.</summary>
internal static class Landings
{
    /// <param name="flight">The window in which it flies.</param>
    public static ResourceTargetHandler Find(ResourceEffectItem item, LayoutWindow flight)
    {
        var windows = WindowSystem.SeenWindows.Where(window => window is not ResourcesEffectScreen).ToArray();
        return windows.SelectMany(window => window.FindAllDown<ResourceTargetHandler>())
                .FirstOrDefault(target => target.useInSearch && target.isShown && target.Takes(item))
            ?? windows.Append(flight).SelectMany(window => window.FindAllDown<ResourcesPanelModule>())
                .First(panel => panel.useInSearch && panel.isActiveInTree).AddTempResourceItem(flight, item);
    }

    /// <summary>Whether the player still sees it.</summary>
    public static bool IsSeen(ResourceTargetHandler target)
        => target.isShown && WindowSystem.SeenWindows.Contains(target.FindUp<LayoutWindow>());
}
