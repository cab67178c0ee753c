using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Online;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>A button that says that the match may begin. Then it tells for whom everybody waits, and another press takes it back.</summary>
internal sealed class ReadyButtonComponent : SingleClickButtonComponent
{
    private const int MostNames = 2;

    /// <summary>The ways to which a press leads. With none the player can only wait, and reads for what.</summary>
    public enum Way { None, Ready, ToHero, ToMatch, BackToMatch }

    public Way way { get; private set; }

    public void SetInfo(Room room)
    {
        (way, var text, var detail) = FindNext(room);
        SetText(text, detail);
        SetEnabledState(way != Way.None);
        var isBattle = room.matchingResult.room!.matchId != 0;
        excuse = !isBattle && room.IsHost() && room.FindFreeSlot() >= 0 ? () => Tips.Explain(this, "Room|FillSeats") : null;
        active = way == Way.ToMatch || room.GetSlotIndex(room.userId) >= 0 || room.IsHost();
        var isReady = !isBattle && way != Way.ToHero && room.IsReady(room.userId);
        kind = isReady ? ButtonKind.Quiet : ButtonKind.Next;
        SetIcon(isReady ? "icon/check" : default);
    }

    /// <summary>What still has to happen until the match, and what there is to do instead while one goes on.</summary>
    private static (Way way, LocalizationKey text, object? detail) FindNext(Room room)
    {
        var own = Array.Find(room.slots, slot => slot.user.id == room.userId);
        if (room.matchingResult.room!.matchId != 0) // whoever doesn't play themselves can see it, also after a defeat in it
            return own is not { custom.isFighting: true } ? (Way.ToMatch, "Friends|Watch", null)
                : LineManager.instance.ongoingMatch != null ? (Way.BackToMatch, "Return|GoBack", null) // they were torn out of it
                : (Way.None, "Room|Playing", null);
        if (own != null && room.NeedsHero(own)) return (Way.ToHero, "Room|ChooseHero", null);
        if (Array.Find(room.slots, slot => room.NeedsHero(slot) && slot.isHere) is { } guest)
            return (Way.None, "Room|WaitingFor", guest.name);
        if (room.FindFreeSlot() >= 0) return (Way.None, "Room|SeatsFree", room.slots.Count(slot => slot.user.id == 0));
        if (room.IsAnySlotEmpty()) return Await(Way.None, slot => slot.user.id == 0); // they were asked

        if (Array.TrueForAll(room.slots, slot => slot.isBot)) return (Way.None, "Room|SomebodyPlays", null);

        var isMissing = (Matching.PlayerConnectionInfo slot) => slot is { isBot: false, custom.isReady: false, isHere: false };
        var lateHost = room.watchingHost is { isReady: false } host && host.id != room.userId ? room.hostName : null;
        if (room.IsReady(room.userId)) return Await(Way.Ready, isMissing, lateHost);
        return (Way.Ready, lateHost != null || room.slots.Any(isMissing) ? "Room|Ready" : "Match|Play", null);

        (Way, LocalizationKey, object?) Await(Way way, Func<Matching.PlayerConnectionInfo, bool> isAwaited, string? host = null)
        {
            string[] names = [.. room.slots.Where(isAwaited).Select(slot => slot.name)];
            if (host != null) names = [.. names, host];
            if (names.Length == 0) return (way, "Waiting|Loading", null); // the server still looks at the latest cards
            return names.Length > MostNames ? (way, "Room|WaitingForMany", names.Length) : (way, "Room|WaitingFor", string.Join(", ", names));
        }
    }
}
