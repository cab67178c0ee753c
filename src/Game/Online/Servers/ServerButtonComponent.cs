using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Online;

/// <summary>
/// Shows which server stores the player's progress. Pressing it lets the player choose another server, with which the game then restarts.
/// </summary>
public sealed class ServerButtonComponent : ButtonComponent
{
    /// <summary>The number of former servers with a button. More would hardly fit into a small window.</summary>
    private const int MaxFormer = 3;

    public ServerButtonComponent()
    {
        if (ChosenServer.address is { } address) SetValue(ChosenServer.Describe(address));
        else SetText("Server|Own");
        SetCallback(Ask);
    }

    internal static void Ask() => WindowSystem.Show<InputFieldScreen>(prompt =>
    {
        var written = ChosenServer.address ?? ChosenServer.lastAddress;
        prompt.OnParametersPass(Localization.Get("Server|Question"), Localization.Get("Server|Own"), $"{written}".TrimEnd('/'));
        prompt.SetCallback(Choose);
        if (ChosenServer.address != null) prompt.Offer(Localization.Get("Server|PlayHere"), EmbeddedServerFallback.RestartAtHome);
        foreach (var server in ServerIdentity.FindFormer(written).Take(MaxFormer)) prompt.Offer(ChosenServer.Describe(server), () => GoTo(server));
    });

    private static void Choose(string text, Action accept)
    {
        var link = ShareLink.Read(text);
        if (link?.server != null && HomeScreen.current is { } home)
        {
            accept();
            home.Follow(text);
            return;
        }
        var address = link?.server ?? ChosenServer.ReadWritten(text);
        if (address == null && text.Trim() != "")
        {
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, "Server|NoAddress"));
            return;
        }
        accept();
        GoTo(address);
    }

    private static void GoTo(Uri? server)
    {
        ChosenServer.address = server == null ? null : PublicAddress.ToChoice(server);
        GameManager.FullRestart();
    }
}
