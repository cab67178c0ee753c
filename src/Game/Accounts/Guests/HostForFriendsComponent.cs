using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;

namespace VL2.Accounts;

/// <summary>A checkbox to let friends in the network play on this machine's server, with the address that they need.</summary>
public sealed class HostForFriendsComponent : WindowComponent
{
    /// <summary>The minimum width of a column. If there is less room, the address is below the checkbox.</summary>
    private const float MinPartWidth = 400;

    private readonly IEmbeddedServer server;
    private readonly CheckboxComponent checkbox = new();
    private readonly TextComponent way = new() { role = TextRole.Small, color = Theme.ink, active = false };

    public HostForFriendsComponent(IEmbeddedServer server)
    {
        this.server = server;
        layout = new GridLayout(MinPartWidth, Theme.smallGap, 2);
        checkbox.SetText("Server|Open");
        checkbox.SetCallback(SetOpen);
        Add(checkbox.Align(Align.Start, Align.Center)); // doesn't fill the width, so that a press beside the text does nothing
        Add(way.Align(Align.Stretch, Align.Center));
    }

    /// <summary>Updates the checkbox, because another instance of the game can change the setting.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (checkbox.value != server.isOpen) checkbox.SetWithoutNotify(server.isOpen);
        if (way.active == checkbox.value) return;
        way.active = checkbox.value;
        way.SetText(() => Localization.Get(server.usesOtherPort ? "Server|NewWay" : "Server|Way", PublicAddress.Describe(server)));
    }

    /// <summary>Opens or closes the server for friends. Closing it must be confirmed if friends are connected.</summary>
    private void SetOpen(bool isOpen)
    {
        if (isOpen) server.isOpen = true;
        else OwnServerPlayersManager.ConfirmAndRun(() => server.isOpen = false);
    }
}
