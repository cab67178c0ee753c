using Stage.Windows;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Rooms;
using VL2.UI;

namespace VL2.Matches;

/// <summary>
/// Offers what the host of a room can do about somebody there, and everybody about their own guests. That takes a second press, so nobody is thrown
/// out by a wrong one.
/// </summary>
public sealed partial class SeatScreen : Container
{
    private static readonly AIComplexity[] strengths = MapPointsModule.complexityTypes;

    private Room room = null!;

    /// <summary>The number of the person; below 0 for computer players.</summary>
    private long userId;

    public void OnParametersPass(Room room, long userId) => (this.room, this.userId) = (room, userId);

    public override WindowObject? GetNavigationDefault() => harmless;

    private int index => Array.FindIndex(room.slots, slot => slot.owner == userId);

    private bool isSeated => room.GetSlotIndex(userId) >= 0;

    /// <summary>Whether the person plays at this machine beside the player.</summary>
    private bool isOwnGuest => PeopleHere.IsHere(userId) && PeopleHere.GetPlace(userId) > 0;

    private bool isHere => index >= 0 || room.IsSpectator(userId);

    public override void OnInit()
    {
        base.OnInit();
        room.onUpdate += OnUpdate;
    }

    protected override void OnDestroyed()
    {
        room.onUpdate -= OnUpdate;
        base.OnDestroyed();
    }

    /// <summary>Closes the window when the person has left by themselves.</summary>
    private void OnUpdate()
    {
        if (!isHere || !room.IsHost() && !isOwnGuest) Hide();
    }

    private void Do(Action action)
    {
        if (isHere) action();
        Hide();
    }

    private void SendAway() => Do(() =>
    {
        if (isOwnGuest) room.SendGuestAway(PeopleHere.GetPlace(userId));
        else if (index >= 0) room.DropSlot(index);
        else room.ThrowOut(userId);
    });
}
