using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Managers.Rooms;

namespace VL2.Matches;

/// <summary>One press says that the match may begin. Then it tells whom everybody waits for, and another press takes it back.</summary>
internal sealed class ReadyButtonComponent : ButtonComponent
{
    private const int MostNames = 2;

    /// <summary>Whoever doesn't play themselves can see the match of the others, also after a defeat in it.</summary>
    public bool leadsToMatch { get; private set; }

    /// <summary>The player can't be ready with theirs.</summary>
    public bool leadsToHero { get; private set; }

    public void SetInfo(Room room)
    {
        var isBattle = room.matchingResult.room!.matchId != 0;
        leadsToMatch = isBattle && !Array.Exists(room.slots, slot => slot.user.id == room.userId && slot.custom is { isFighting: true });
        leadsToHero = !isBattle && Array.Exists(room.slots, slot => slot.user.id == room.userId && room.NeedsHero(slot));
        var guest = Array.Find(room.slots, slot => slot.user.id != room.userId && room.NeedsHero(slot) && PeopleHere.IsHere(slot.user.id));
        var (isReady, free) = (!isBattle && !leadsToHero && room.IsReady(room.userId), room.slots.Count(slot => slot.user.id == 0));
        string[] missing = [.. room.slots.Where(slot => slot is { isBot: false, custom.isReady: false } && !PeopleHere.IsHere(slot.user.id))
            .Select(slot => slot.name)];
        active = room.GetSlotIndex(room.userId) >= 0 || room.IsHost() || leadsToMatch;
        kind = isReady ? ButtonKind.Quiet : ButtonKind.Next;
        SetIcon(isReady ? "icon/check" : default);
        SetEnabledState(leadsToMatch || leadsToHero || (free == 0 && !isBattle && guest == null));
        excuse = room.IsHost() && free > 0 && !isBattle ? () => Tips.Explain(this, "Room|FillSeats") : null;
        if (leadsToMatch) SetText("Friends|Watch");
        else if (isBattle) SetText("Room|Playing");
        else if (leadsToHero) SetText("Room|ChooseHero");
        else if (guest != null) SetText("Room|WaitingFor", guest.name);
        else if (free > 0) SetText("Room|SeatsFree", free);
        else if (!isReady) SetText(missing.Length == 0 ? "Match|Play" : "Room|Ready");
        else if (missing.Length > MostNames) SetText("Room|WaitingForMany", missing.Length);
        else SetText("Room|WaitingFor", string.Join(", ", missing));
    }
}
