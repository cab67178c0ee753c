using VL2.Online;
using VL2.ServerApi;
using static VL2.ServerApi.HeroInventoryTO;

namespace VL2.Profiles;

/// <summary>Tells the server what has moved in the grid of a hero.</summary>
/// <param name="cells">As the player sees them.</param>
public sealed class HeroInventorySync(int heroId, HeroInventoryCellTO[] cells)
{
    // As the server knows them.
    private HeroInventoryCellTO[] known = [.. cells];
    private bool isOnWay;
    private Action? next;

    /// <summary>Whether the server has still to hear of something.</summary>
    public bool IsDirty => !cells.Select(cell => cell.uniqueId).SequenceEqual(known.Select(cell => cell.uniqueId));

    /// <summary>
    /// Beside the moves it can take items apart, or make a better one of several. What the server refuses is undone, and only then the
    /// caller hears false.
    /// </summary>
    public void SyncInventory(LocalProfile player, HeroInventoryDisassembleItem? disassembleItem = null,
        HeroInventoryMergeItem? mergeItem = null, Action<bool>? callback = null)
    {
        if (isOnWay)
        {
            next += () => SyncInventory(player, disassembleItem, mergeItem, callback);
            return;
        }
        var onlyMoves = disassembleItem == null && mergeItem == null;
        if (onlyMoves && !IsDirty)
        {
            callback?.Invoke(true);
            return;
        }
        isOnWay = true;
        HeroInventoryCellTO[] sent = [.. cells];
        NetworkManager.SyncInventory(FindChanges(sent, disassembleItem, mergeItem), answer =>
        {
            known = sent;
            if (answer.WithError()) player.Refresh(ProfileRequestMask.UserStorage | ProfileRequestMask.Heroes, () => End(false));
            else End(true);
        });

        void End(bool success)
        {
            isOnWay = false;
            callback?.Invoke(success);
            var waiting = next;
            next = null;
            waiting?.Invoke();
        }
    }

    /// <summary>An item that has been moved or turned has gone out and come in.</summary>
    private HeroInventorySyncRequestTO FindChanges(HeroInventoryCellTO[] sent, HeroInventoryDisassembleItem? disassembleItem,
        HeroInventoryMergeItem? mergeItem)
    {
        var (before, now) = (FindItems(known), FindItems(sent));
        return new()
        {
            heroId = heroId,
            @out = [.. before.Keys.Except(now.Keys)],
            @in = [.. now.Where(item => !before.ContainsKey(item.Key)).Select(item => item.Value)],
            disassembleItem = disassembleItem,
            mergeItem = mergeItem,
        };
    }

    private static Dictionary<long, HeroInventorySyncItem> FindItems(HeroInventoryCellTO[] cells)
        => cells.Where(cell => cell.uniqueId != 0).GroupBy(cell => (long)cell.uniqueId).ToDictionary(item => item.Key, MakeItem);

    private static HeroInventorySyncItem MakeItem(IEnumerable<HeroInventoryCellTO> cells) => new()
    {
        clientId = cells.First().clientId,
        rotation = cells.First().rotation,
        cellPositions = [.. cells.Select(cell => new HeroInventoryCellPosition { row = cell.row, column = cell.column })],
    };
}
