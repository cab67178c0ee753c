/*
 * Opens windows of the game as gallery scenes while the texts and links of an OwnedServer are in
 * place. Scenes that need those pages go through Show, and the node that it returns keeps the
 * pages until it is destroyed. AskForName goes one step further and presses a button in the
 * profile that ShowProfile has opened. TellParents stands apart: it signs nobody in, sets no pages
 * and returns no node.
 */
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Accounts;
using VL2.Managers;
using VL2.News;
using VL2.Online;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Trophies;
using VL2.User;

namespace VL2.Gallery.Scenes;

/// <summary>What players see only where the owner of their server has named pages of their own.</summary>
internal static class OwnerScenes
{
    [GalleryScene("screens/owner/news")]
    public static Node ShowPlaces(Pictures _) => Show(() => WindowSystem.Show<NewsScreen>());

    [GalleryScene("screens/owner/settings")]
    public static Node ShowSettings(Pictures _) => Show(() =>
    {
        UsersManager.instance.settings.fullscreen = Screen.isFullScreen; // the gallery stays as it is
        WindowSystem.Show<SettingsScreen>();
    });

    [GalleryScene("screens/owner/account")]
    public static Node ShowAccount(Pictures _)
        => Show(() => WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(SettingsScreen.AccountTab)));

    [GalleryScene("screens/owner/consent")]
    public static Node AskForConsent(Pictures _) => Show(() => WindowSystem.Show<GDPRScreen>(popup => popup.OnParametersPass(_ => { })));

    [GalleryScene("screens/owner/error")]
    public static Node ShowError(Pictures _) => Show(() => WindowSystem.Show<InternalErrorScreen>(
        screen => screen.OnParametersPass(new() { code = ErrorCode.INTERNAL_ERROR, text = "The server has a fault" }, onStart: true)));

    [GalleryScene("screens/owner/letter")]
    public static Node WriteLetter(Pictures _) => Show(() => HelpDesk.Ask());

    [GalleryScene("screens/owner/trophy")]
    public static Node ShowTrophy(Pictures _) => Show(() =>
    {
        // This must be the same first entry whose url OwnedServer has set, or the trophy on show
        // would have no link.
        SocialUtils.player.things.SetInfo(new() { things = [new() { id = ProfileThings.all[0].clientId }], slots = [new()] });
        ThingsScreen.Open(SocialUtils.player);
    });

    /// <summary>A profile that says where the player is found outside of the game.</summary>
    [GalleryScene("screens/owner/profile")]
    public static Node ShowProfile(Pictures _) => Show(() => WindowSystem.Show<ProfilePopupScreen>(screen
        => screen.OnParametersPass(SocialUtils.player)));

    [GalleryScene("screens/owner/name-elsewhere")]
    public static Node AskForName(Pictures pictures)
    {
        var server = ShowProfile(pictures);
        // Relies on the Telegram account that OwnedServer has put on the player. First throws when
        // no label begins with that name, so a changed label breaks the scene at once.
        WindowSystem.Find<ProfilePopupScreen>()!.FindAllDown<ButtonComponent>().First(button => button.label.text.StartsWith("Telegram")).OnClick();
        return server;
    }

    [GalleryScene("screens/parents")]
    public static void TellParents() => WindowSystem.Show<AgeRatingsNoticePopupScreen>();

    /// <summary>
    /// The sign-in has to precede the server, whose constructor writes to the player. The window
    /// comes last, so that it opens with the texts and links already in place.
    /// </summary>
    private static OwnedServer Show(Action open)
    {
        AccountScenes.SignIn();
        var server = new OwnedServer();
        open();
        return server;
    }
}
