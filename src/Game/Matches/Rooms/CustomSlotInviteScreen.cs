using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database.Map;
using VL2.Managers.Rooms;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Matches;

/// <summary>Lets the host of a room choose who shall come to a free seat.</summary>
public sealed class CustomSlotInviteScreen : Container
{
    private const float Width = 760, ComputerWidth = 150, NeighbourWidth = 200;

    private Room room = null!;
    private int index;

    public void OnParametersPass(Room room, int index) => (this.room, this.index) = (room, index);

    public override void OnInit()
    {
        base.OnInit();
        room.onUpdate += OnUpdate;
    }

    protected override void BuildLayout(Ui ui)
    {
        var computers = ui.Grid(ComputerWidth, [.. MapPointsModule.complexityTypes.Select(strength =>
        {
            var button = ui.Button($"Complexity|{strength}", "icon/clockwork");
            button.SetCallback(() => Choose(() => room.InviteBot(strength, index)));
            return button.Align(Align.Stretch);
        })]);
        var neighbours = ui.Grid(NeighbourWidth, [.. FriendsManager.GetBots().Where(bot => CanCome(bot)).Select(bot =>
        {
            var button = new FriendButtonComponent();
            button.SetInfo(bot);
            button.SetCallback(() => Choose(() => room.InviteBot(bot.info, index)));
            return button.Align(Align.Stretch);
        })]);
        var friends = new PresentFriendsComponent(friend => !room.Has(friend.serverUserId),
            friend => Choose(() => room.SendInvite(friend.serverUserId, index)));
        var self = ui.Button("Room|SitHere", "icon/helmet");
        self.SetCallback(() => Choose(() => room.MoveToSlot(room.userId, index)));
        ui.Popup(Width, ui.Text("Room|InviteTitle", TextRole.Heading), ui.Centered(self), friends,
            ui.Text("Room|Computer", TextRole.Strong), computers, neighbours,
            ui.Text("Room|Here", TextRole.Small), ui.Text("Room|Elsewhere", TextRole.Small));
        ui.Module(new BackgroundCloseable());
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

    /// <summary>Closes the window when somebody has come to the seat by themselves.</summary>
    private void OnUpdate()
    {
        if (!room.IsHost() || room.slots.ElementAtOrDefault(index) is not { isFree: true }) Hide();
    }
}
