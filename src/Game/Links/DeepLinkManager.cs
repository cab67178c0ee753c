using KX.Engine;
using Stage.Windows;
using VL2.Films;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Matches;
using VL2.Online;
using VL2.People;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Links;

/// <summary>
/// Opens links to something in the game, such as a match or a profile, once the main menu is shown. If a link leads to another server, the player
/// must first agree to change the server. A new link replaces one that is still waiting.
/// </summary>
public sealed class DeepLinkManager : BaseManager<DeepLinkManager>
{
    private static readonly ConfirmationPopupSourceInfo journey = new()
    {
        header = "Link|Elsewhere", text = "Link|ElsewhereText", buttonOk = "Link|Go", buttonCancel = "Link|Stay",
    };

    /// <summary>The link that is waiting. Static, so that it survives the restart when the server changes.</summary>
    private static ShareLink? waiting;
    private static bool isSwitchingServer;

    /// <summary>Whether the player has opened an invalid link and still has to see the message about it.</summary>
    private static bool isLost;

    /// <summary>Whether a link is waiting to be opened.</summary>
    public static bool isWaiting => waiting != null;

    /// <param name="text">The text of the link, which may come from anyone.</param>
    public static void OnDeepLink(string text)
    {
        (waiting, isSwitchingServer) = (ShareLink.Read(text), false);
        isLost = waiting == null && text != "";
        if (isLost) Log.Info("The game was opened with an invalid link");
    }

    public override void UpdateTick(float deltaTime)
    {
        if (!isWaiting && !isLost) return;
        if (HomeScreen.current is not { state: WindowState.Shown } home) return;
        if (WindowSystem.IsOpen<MatchScreen>() || WindowSystem.IsOpen<WaitingScreen>() || WindowSystem.IsOpen<FullscreenVideoScreen>()
            || Loader.isShown) return;
        if (isLost) ShowNotFound();
        isLost = false;
        if (waiting is not { } link || (OfflineManager.IsOfflineMode() && !link.isForOtherServer)) return;
        if (ChosenServer.own?.Find() is { IsCompleted: false }) return; // the local server is still starting, and the link may lead to it
        waiting = null;
        if (!link.isForOtherServer) Show(link, home);
        else if (!isSwitchingServer) Ask(link, link.server!);
    }

    private static void Show(ShareLink link, HomeScreen home)
    {
        if (link.target == LinkTarget.Match) home.Watch(link.id);
        else if (link.target == LinkTarget.Profile) Visit(link.id);
        else if (link.target == LinkTarget.Invite) OpenInviterProfile(link.id);
        else CustomRoomScreen.ChangeTo($"{link.id}");
    }

    private static void Visit(long userId)
    {
        if (LocalPlayerIds.CanHaveProfile(userId)) ProfilePopupScreen.Open(userId);
        else ShowNotFound(ErrorKey.NoPlayer);
    }

    private static void ShowNotFound(ErrorKey? key = null) => new Error { code = ErrorCode.NOT_FOUND, key = key?.ToString() }.ShowToPlayer();

    /// <summary>Opens the profile of the player who has sent the invitation.</summary>
    private static void OpenInviterProfile(long code) => NetworkManager.DeepLinkInvite($"{code}", response =>
    {
        if (response.data is { } host) ProfilePopupScreen.Open(host.id);
        else response.error!.ShowToPlayer();
    });

    private static void Ask(ShareLink link, Uri server) => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        popup.textParameters = [ChosenServer.Describe(server)];
        var choice = PublicAddress.ToChoice(server);
        popup.OnParametersPass(journey, () =>
        {
            ChosenServer.address = choice;
            GameManager.FullRestart(() => (waiting, isSwitchingServer) = (link, true)); // only now, or the current main menu would open the link
        });
    });
}
