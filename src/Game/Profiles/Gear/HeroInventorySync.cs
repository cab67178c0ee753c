using VL2.Database;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Tells the server what the player has moved in the bag of a hero.</summary>
public sealed class HeroInventorySync(ProfileHeroInventory inventory)
{
    private Action? next;

    internal bool isOnWay { get; private set; }

    /// <summary>
    /// Sends all moves, and with them what becomes of pieces that are taken apart or merged. What the server refuses is undone, and only then the
    /// caller hears of it.
    /// </summary>
    public void SyncInventory(HeroInventoryDisassembleItem? disassembleItem = null, HeroInventoryMergeItem? mergeItem = null,
        Action<ResponseData<ModelTO>>? callback = null)
    {
        if (isOnWay)
        {
            next += () => SyncInventory(disassembleItem, mergeItem, callback);
            return;
        }
        var onlyMoves = disassembleItem == null && mergeItem == null;
        if (onlyMoves && !inventory.isDirty)
        {
            callback?.Invoke(new(new()));
            return;
        }
        isOnWay = true;
        var changes = inventory.FindChanges();
        changes.disassembleItem = disassembleItem;
        changes.mergeItem = mergeItem;
        HashSet<WornItem> sent = [.. inventory.worn];
        NetworkManager.SyncInventory(changes, answer =>
        {
            if (answer.WithError()) inventory.AskAnew(() => End(answer));
            else End(answer);
        });

        void End(ResponseData<ModelTO> answer)
        {
            isOnWay = false;
            if (answer.WithError() || !onlyMoves || sent.SetEquals(inventory.worn)) inventory.Reset(); // else the player has moved on
            callback?.Invoke(answer);
            var waiting = next;
            next = null;
            waiting?.Invoke();
        }
    }
}
