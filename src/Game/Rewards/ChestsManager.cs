using Stage.Windows;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Shows what the player has got: chests that open, and things that fly to their counters.</summary>
public static class ChestsManager
{
    /// <param name="source">Where things fly from.</param>
    /// <param name="callback">Hears once that everything was seen, at once if there is nothing.</param>
    /// <param name="filter">Leaves out what the screen shows in its own way.</param>
    public static void OpenChestCustom(DropItemResponseTO[] drops, WindowComponent? source = null, Action? callback = null, EffectFilter? filter = null)
    {
        foreach (var drop in drops) CraftManager.ShowEffect(drop.currencies ?? [], source, filter);
        callback?.Invoke();
    }
}
