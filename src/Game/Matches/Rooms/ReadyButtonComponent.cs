using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Online;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>
/// A button to confirm that the player is ready. After that, it shows who isn't ready yet, and a second press takes the confirmation back.
/// </summary>
internal sealed class ReadyButtonComponent : SingleClickButtonComponent
{
    private const int MaxNames = 2;

    /// <summary>What a press does. With <c>None</c> the button is disabled.</summary>
    public enum PressAction { None, Ready, ToHero, ToMatch, BackToMatch }

    public PressAction pressAction { get; private set; }

    public void SetInfo(Room room)
    {
        (pressAction, var text, var detail) = FindNext(room);
        SetText(text, detail);
        SetEnabledState(pressAction != PressAction.None);
        var isBattle = room.matchingResult.room!.matchId != 0;
        explainDisabled = !isBattle && room.IsHost() && room.FindFreeSlot() >= 0 ? () => Tips.Explain(this, "Room|FillSeats") : null;
        active = pressAction == PressAction.ToMatch || room.GetSlotIndex(room.userId) >= 0 || room.IsHost();
        var isReady = !isBattle && pressAction != PressAction.ToHero && room.IsReady(room.userId);
        kind = isReady ? ButtonKind.Quiet : ButtonKind.Next;
        SetIcon(isReady ? "icon/check" : default);
    }

    /// <summary>Returns what a press does, the text of the button, and the value to insert into the text.</summary>
    private static (PressAction way, LocalizationKey text, object? detail) FindNext(Room room)
    {
        var own = Array.Find(room.slots, slot => slot.user.id == room.userId);
        if (room.matchingResult.room!.matchId != 0) // players without a seat can watch the match, as can beaten players
            return own is not { custom.isFighting: true } ? (PressAction.ToMatch, "Friends|Watch", null)
                // the connection to the match was lost
                : MatchConnectionManager.instance.ongoingMatch != null ? (PressAction.BackToMatch, "Return|GoBack", null)
                : (PressAction.None, "Room|Playing", null);
        if (own != null && room.NeedsHero(own)) return (PressAction.ToHero, "Room|ChooseHero", null);
        if (Array.Find(room.slots, slot => room.NeedsHero(slot) && slot.isHere) is { } guest)
            return (PressAction.None, "Room|WaitingFor", guest.name);
        if (room.FindFreeSlot() >= 0) return (PressAction.None, "Room|SeatsFree", room.slots.Count(slot => slot.user.id == 0));
        if (room.IsAnySlotEmpty()) return Await(PressAction.None, slot => slot.user.id == 0); // all seats are taken or have an invitation

        if (Array.TrueForAll(room.slots, slot => slot.isBot)) return (PressAction.None, "Room|SomebodyPlays", null);

        var isMissing = (Matching.PlayerConnectionInfo slot) => slot is { isBot: false, custom.isReady: false, isHere: false };
        var lateHost = room.watchingHost is { isReady: false } host && host.id != room.userId ? room.hostName : null;
        if (room.IsReady(room.userId)) return Await(PressAction.Ready, isMissing, lateHost);
        return (PressAction.Ready, lateHost != null || room.slots.Any(isMissing) ? "Room|Ready" : "Match|Play", null);

        (PressAction, LocalizationKey, object?) Await(PressAction pressAction, Func<Matching.PlayerConnectionInfo, bool> isAwaited,
            string? host = null)
        {
            string[] names = [.. room.slots.Where(isAwaited).Select(slot => slot.name)];
            if (host != null) names = [.. names, host];
            if (names.Length == 0) return (pressAction, "Waiting|Loading", null); // everybody is ready, and the server reads the players' latest cards
            return names.Length > MaxNames ? (pressAction, "Room|WaitingForMany", names.Length) : (pressAction, "Room|WaitingFor", string.Join(", ", names));
        }
    }
}
