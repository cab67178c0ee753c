using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers.Rooms;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Matches;

/// <summary>The host of a room chooses who gets a free seat.</summary>
public sealed class CustomSlotInviteScreen : Container
{
    private const float Width = 760, ComputerWidth = 150, NeighbourWidth = 200;

    private Room room = null!;
    private int index;
    private LocalPlayersComponent localPlayers = null!;

    /// <summary>The ids of the people at this machine who had a seat when the window opened.</summary>
    private HashSet<long> seated = [];

    /// <param name="localPlayers">The component of the room's window with which guests at this machine join.</param>
    internal void OnParametersPass(Room room, int index, LocalPlayersComponent localPlayers)
    {
        (this.room, this.index, this.localPlayers) = (room, index, localPlayers);
        seated = [.. FindSeated()];
    }

    public override void OnInit()
    {
        base.OnInit();
        room.onUpdate += OnUpdate;
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var computers = ui.Grid(ComputerWidth, [.. MapPointsModule.complexityTypes.Select(strength =>
        {
            var button = ui.Button($"Complexity|{strength}", "icon/clockwork");
            button.SetCallback(() => Choose(() => room.InviteBot(strength, index)));
            return button.Align(Align.Stretch);
        })]);
        var neighbours = ui.Grid(NeighbourWidth, [.. FriendsManager.GetBots().Where(bot => CanCome(bot)).Select(bot =>
        {
            var button = new InviteButtonComponent();
            button.SetInfo(bot);
            button.SetCallback(() => Choose(() => room.InviteBot(bot.info, index)));
            return button.Align(Align.Stretch);
        })]);
        var friends = new OnlineFriendsComponent(friend => !room.Has(friend.serverUserId),
            friend => Choose(() => room.SendInvite(friend.serverUserId, index)));
        var self = ui.Button("Room|SitHere", "icon/helmet");
        self.SetCallback(() => Choose(() => room.MoveToSlot(room.userId, index)));
        var search = new PeopleSearchComponent();
        search.Found += friends.Show;
        ui.Popup(Width, ui.Text("Room|InviteTitle", TextRole.Heading), ui.Centered(self, search), friends,
            ui.Text("Room|Computer", TextRole.Strong), computers, neighbours,
            ui.Text("Room|Here", TextRole.Small), ui.Text("Room|Elsewhere", TextRole.Small));
        ui.Module(new BackgroundCloseable());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (WindowSystem.Current == this) localPlayers.AddJoiningPlayers();
    }

    protected override void OnDestroyed()
    {
        room.onUpdate -= OnUpdate;
        base.OnDestroyed();
    }

    private bool CanCome(BotProfile bot)
        => bot.state != OnlineState.Offline && !room.Has(bot.serverUserId) && room.matchingResult.AllowsHero(bot.info.heroInfo?.clientId ?? 0);

    private void Choose(Action invite)
    {
        invite();
        Hide();
    }

    private IEnumerable<long> FindSeated() => room.slots.Select(slot => slot.user.id).Where(LocalPlayerIds.IsLocal);

    /// <summary>
    /// Gives the seat to a guest who has just joined at this machine. Closes the window when the player can't fill the seat any more.
    /// </summary>
    private void OnUpdate()
    {
        if (FindSeated().FirstOrDefault(id => !seated.Contains(id)) is > 0 and var friend && room.GetSlotIndex(friend) != index)
            Choose(() => room.MoveToSlot(friend, index));
        else if (!room.IsHost() || room.slots.ElementAtOrDefault(index) is not { isFree: true }) Hide();
    }
}
