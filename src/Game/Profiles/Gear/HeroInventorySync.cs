using VL2.Database;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Sends the player's changes to a hero's bag to the server.</summary>
public sealed class HeroInventorySync(ProfileHeroInventory inventory)
{
    private Action? next;

    internal bool isPending { get; private set; }

    /// <summary>Whether the last request got no answer, so that its changes have to be sent again.</summary>
    internal bool isUnanswered { get; private set; }

    /// <summary>
    /// Sends the changes that the player has made in the bag, and takes an item apart or merges items if requested. If the server refuses, the
    /// changes are undone before the callback is called. If it doesn't answer, they are kept.
    /// </summary>
    public void SyncInventory(HeroInventoryDisassembleItem? disassembleItem = null, HeroInventoryMergeItem? mergeItem = null,
        Action<ResponseData<ModelTO>>? callback = null)
    {
        if (isPending)
        {
            next += () => SyncInventory(disassembleItem, mergeItem, callback);
            return;
        }
        var onlyMoves = disassembleItem == null && mergeItem == null;
        if (onlyMoves && !inventory.isDirty)
        {
            isUnanswered = false;
            callback?.Invoke(new(new()));
            return;
        }
        isPending = true;
        if (isUnanswered && onlyMoves) inventory.Reload(Send); // the server may have received the changes, and only its answer was lost
        else Send();

        void Send()
        {
            var changes = inventory.FindChanges();
            changes.disassembleItem = disassembleItem;
            changes.mergeItem = mergeItem;
            HashSet<WornItem> sent = [.. inventory.worn];
            NetworkManager.SyncInventory(changes, response =>
            {
                if (response.error?.code.IsNoResponse() == true) End(response, isSettled: false);
                else if (response.WithError()) inventory.Reload(() => End(response, isSettled: true));
                else End(response, isSettled: !onlyMoves || sent.SetEquals(inventory.worn)); // if only moves were sent, further moves are kept
            });
        }

        void End(ResponseData<ModelTO> response, bool isSettled)
        {
            isPending = false;
            isUnanswered = response.error?.code.IsNoResponse() == true && inventory.isDirty;
            if (isSettled) inventory.Reset();
            callback?.Invoke(response);
            var waiting = next;
            next = null;
            waiting?.Invoke();
        }
    }
}
