/*
 * Shows screens as they look when a server's operators have added links of their own. Nearly all
 * scenes go through Show, which signs in, creates a ServerWithWebLinks and only then opens the
 * screen. That node changes shared state, namely the loaded texts, a trophy and the player's data,
 * and takes the changes back when it is destroyed. A scene therefore has to return the node, so
 * that the links last as long as the scene.
 */
using System.IO.Compression;
using System.Text;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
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

/// <summary>Screens with additional links, which the operators of a server can configure.</summary>
internal static class ServerWebLinkScenes
{
    [GalleryScene("screens/owner/news")]
    public static Node ShowPlaces(Pictures _) => Show(() => WindowSystem.Show<NewsScreen>());

    [GalleryScene("screens/owner/settings")]
    public static Node ShowSettings(Pictures _) => Show(() =>
    {
        UsersManager.instance.settings.fullscreen = Screen.isFullScreen; // so that opening the settings doesn't switch full screen on or off
        WindowSystem.Show<SettingsScreen>();
    });

    [GalleryScene("screens/owner/account")]
    public static Node ShowAccount(Pictures _)
        => Show(() => WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(SettingsScreen.AccountTab)));

    /// <summary>
    /// The player's answer is ignored, as the popup is only there to be looked at.
    /// </summary>
    [GalleryScene("screens/owner/consent")]
    public static Node AskForConsent(Pictures _) => Show(() => WindowSystem.Show<GDPRScreen>(popup => popup.OnParametersPass(_ => { })));

    [GalleryScene("screens/owner/error")]
    public static Node ShowError(Pictures _) => Show(() => WindowSystem.Show<InternalErrorScreen>(
        screen => screen.OnParametersPass(new() { code = ErrorCode.INTERNAL_ERROR, text = "An error occurred on the server" }, onStart: true)));

    [GalleryScene("screens/owner/letter")]
    public static Node WriteLetter(Pictures _) => Show(() => SupportContact.Ask());

    [GalleryScene("screens/owner/trophy")]
    public static Node ShowTrophy(Pictures _) => Show(() =>
    {
        // Owns the same first thing whose url ServerWithWebLinks sets, so the trophy on the screen
        // is the one with a link.
        SocialUtils.player.things.SetInfo(new() { things = [new() { id = ProfileThings.all[0].clientId }], slots = [new()] });
        ThingsScreen.Open(SocialUtils.player);
    });

    /// <summary>The player's profile, with buttons for accounts on other platforms.</summary>
    [GalleryScene("screens/owner/profile")]
    public static Node ShowProfile(Pictures _) => Show(() => WindowSystem.Show<ProfilePopupScreen>(screen
        => screen.OnParametersPass(SocialUtils.player)));

    [GalleryScene("screens/owner/name-elsewhere")]
    public static Node AskForName(Pictures pictures)
    {
        // The profile must be open before its button can be found, and its node is returned to
        // keep the links alive.
        var server = ShowProfile(pictures);
        WindowSystem.Find<ProfilePopupScreen>()!.FindAllInChildren<ButtonComponent>()
            .First(button => button.label.text.StartsWith("Telegram")).OnClick();
        return server;
    }

    /// <summary>
    /// Needs no links and no account, so it opens the popup directly and returns no node.
    /// </summary>
    [GalleryScene("screens/parents")]
    public static void ShowAgeRatings() => WindowSystem.Show<AgeRatingsNoticePopupScreen>();

    /// <summary>
    /// The node is created before open runs, so that the screen finds the links when it is built.
    /// </summary>
    private static ServerWithWebLinks Show(Action open)
    {
        AccountScenes.SignIn();
        var server = new ServerWithWebLinks();
        open();
        return server;
    }
}

/// <summary>Simulates a server with additional links while the node exists.</summary>
internal sealed class ServerWithWebLinks : SceneBackground
{
    /// <summary>
    /// Written into the pack as texts/en.json. The {0} in the links for a person is a placeholder
    /// to be filled in later.
    /// </summary>
    private const string Texts = """
        {
          "Links|DISCORD": "https://play.example.org", "Links|TELEGRAM": "https://play.example.org", "QQ|GroupNumber": "123456789",
          "Links|DISCORD|Person": "https://play.example.org/{0}", "Links|TELEGRAM|Person": "https://play.example.org/{0}",
          "Links|GAME": "https://play.example.org", "Links|SUPPORT": "help@example.org", "Links|PRIVACY": "https://play.example.org",
          "Links|TERMS": "https://play.example.org"
        }
        """;

    /// <summary>
    /// Kept in a field so that OnDestroyed clears the url of the very object that the constructor
    /// changed.
    /// </summary>
    private readonly ThingInfo trophy = ProfileThings.all[0];

    public ServerWithWebLinks()
    {
        using var file = new MemoryStream();
        // The braces matter: a ZIP archive writes its directory only when it is disposed, so
        // ToArray may not run before that. The entry's stream is closed first, then the archive.
        using (var pack = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
        using (var texts = pack.CreateEntry("texts/en.json").Open()) texts.Write(Encoding.UTF8.GetBytes(Texts));
        Localization.Load(ContentFolder.Of("texts"), Localization.language, ServerContent.Read(file.ToArray(), "owner"));
        trophy.url = "https://play.example.org";
        SocialUtils.player.versionAvailable = new(1, 99, 0, "");
        SocialUtils.player.socials.SetInfo(new() { items = [new() { networkId = (int)SocialNetwork.Telegram, account = "ann_baker" }] });
    }

    protected override void OnDestroyed()
    {
        // Loading again without the server's pack drops the links from the texts; the lines below
        // undo the rest of the constructor.
        Localization.Load(ContentFolder.Of("texts"), Localization.language);
        trophy.url = null;
        SocialUtils.player.versionAvailable = null;
        SocialUtils.player.socials.SetInfo(null);
    }
}
