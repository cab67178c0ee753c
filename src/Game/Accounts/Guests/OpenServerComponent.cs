using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;

namespace VL2.Accounts;

/// <summary>Lets friends in the network play on the server that comes with the game, and says which address they have to write.</summary>
public sealed class OpenServerComponent : WindowComponent
{
    /// <summary>The least width of a part. Where there is less room, the parts stand below each other.</summary>
    private const float NarrowestPart = 400;

    private readonly IOwnServer server;
    private readonly CheckboxComponent door = new();
    private readonly TextComponent way = new() { role = TextRole.Small, color = Theme.ink, active = false };

    public OpenServerComponent(IOwnServer server)
    {
        this.server = server;
        layout = new GridLayout(NarrowestPart, Theme.smallGap, 2);
        door.SetText("Server|Open");
        door.SetCallback(SetOpen);
        Add(door.Align(Align.Start, Align.Center)); // nobody means it who presses beside its words
        Add(way.Align(Align.Stretch, Align.Center));
    }

    /// <summary>Shows whether friends can come. Another copy of the game can change it, too.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (door.value != server.isOpen) door.SetSilently(server.isOpen);
        if (way.active == door.value) return;
        way.active = door.value;
        way.SetText(() => Localization.Get(server.hasMoved ? "Server|NewWay" : "Server|Way", PublicAddress.Describe(server)));
    }

    /// <summary>Lets friends in, or shuts them out. Whoever is there would have to go then, so the player is asked first.</summary>
    private void SetOpen(bool isOpen)
    {
        if (isOpen) server.isOpen = true;
        else GuestsManager.AskFirst(() => server.isOpen = false);
    }
}
