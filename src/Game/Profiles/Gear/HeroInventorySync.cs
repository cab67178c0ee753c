using VL2.Database;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Tells the server what the player has moved in the bag of a hero.</summary>
public sealed class HeroInventorySync(ProfileHeroInventory inventory)
{
    private Action? next;

    internal bool isOnWay { get; private set; }

    /// <summary>Whether nobody has answered when the server was told of moves. They stay as they are, and it has to be told again.</summary>
    internal bool isUnheard { get; private set; }

    /// <summary>
    /// Sends all moves, and with them what becomes of pieces that are taken apart or merged. What the server refuses is undone, and only then the
    /// caller hears of it. If nobody answers, the bag stays as it is.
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
            isUnheard = false;
            callback?.Invoke(new(new()));
            return;
        }
        isOnWay = true;
        if (isUnheard && onlyMoves) inventory.AskAnew(Send); // perhaps the server knows the moves, and only its answer was lost
        else Send();

        void Send()
        {
            var changes = inventory.FindChanges();
            changes.disassembleItem = disassembleItem;
            changes.mergeItem = mergeItem;
            HashSet<WornItem> sent = [.. inventory.worn];
            NetworkManager.SyncInventory(changes, answer =>
            {
                if (answer.error?.code.IsSilence() == true) End(answer, isSettled: false);
                else if (answer.WithError()) inventory.AskAnew(() => End(answer, isSettled: true));
                else End(answer, isSettled: !onlyMoves || sent.SetEquals(inventory.worn)); // else the player has moved on
            });
        }

        void End(ResponseData<ModelTO> answer, bool isSettled)
        {
            isOnWay = false;
            isUnheard = answer.error?.code.IsSilence() == true && inventory.isDirty;
            if (isSettled) inventory.Reset();
            callback?.Invoke(answer);
            var waiting = next;
            next = null;
            waiting?.Invoke();
        }
    }
}
