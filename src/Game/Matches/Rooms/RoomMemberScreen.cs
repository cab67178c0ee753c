using Stage.Windows;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Rooms;
using VL2.UI;

namespace VL2.Matches;

/// <summary>The actions for a person in a room. The host has them for everybody else, and other players only for their own guests.</summary>
public sealed partial class RoomMemberScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "SeatScreen";

    private static readonly AIComplexity[] strengths = MapPointsModule.complexityTypes;

    private Room room = null!;

    /// <summary>The id of the person; negative for computer players.</summary>
    private long userId;

    public void OnParametersPass(Room room, long userId) => (this.room, this.userId) = (room, userId);

    public override WindowObject? GetNavigationDefault() => harmless;

    private int index => Array.FindIndex(room.slots, slot => slot.owner == userId);

    private bool isSeated => room.GetSlotIndex(userId) >= 0;

    /// <summary>Whether the person is a guest at this machine.</summary>
    private bool isOwnGuest => LocalPlayerIds.IsLocal(userId) && LocalPlayerIds.GetIndex(userId) > 0;

    private bool isInRoom => index >= 0 || room.IsSpectator(userId);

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

    /// <summary>Closes the window when the person has left, or when the player may no longer decide about them.</summary>
    private void OnUpdate()
    {
        if (!isInRoom || !room.IsHost() && !isOwnGuest) Hide();
    }

    private void Do(Action action)
    {
        if (isInRoom) action();
        Hide();
    }

    private void SendAway() => Do(() =>
    {
        if (isOwnGuest) room.RemoveGuest(LocalPlayerIds.GetIndex(userId));
        else if (index >= 0) room.DropSlot(index);
        else room.Kick(userId);
    });
}
