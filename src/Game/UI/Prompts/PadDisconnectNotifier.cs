using Stage.Input;
using Stage.Windows;
using Stage.Windows.Modules;
using VL2.UI.Popups;

namespace VL2.UI.Prompts;

/// <summary>Shows a message when the gamepad in use is disconnected. Battles have their own window for this.</summary>
internal sealed class PadDisconnectNotifier : WindowModule
{
    private bool wasConnected;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!enabled || WindowSystem.Current != window) return;
        var isConnected = LastInputDevice.current == InputDevice.Gamepad && LastInputDevice.pad.isConnected;
        var isLost = wasConnected && !isConnected && LastInputDevice.current == InputDevice.Gamepad;
        wasConnected = isConnected;
        if (isLost) WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Warning, "Sofa|Unplugged"));
    }
}
