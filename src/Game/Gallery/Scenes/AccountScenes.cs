using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using VL2.Accounts;
using VL2.Database.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Gallery.Scenes;

/// <summary>Error messages, and the windows for login and accounts.</summary>
internal static class AccountScenes
{
    [GalleryScene("screens/problem/no-server")]
    public static void NoServer() => Open(new() { code = ErrorCode.TIMEOUT });

    [GalleryScene("screens/problem/maintenance")]
    public static void Maintenance() => Open(new() { code = ErrorCode.MAINTENANCE, obj = """{"maintenanceTime":3725}""" });

    [GalleryScene("screens/problem/update")]
    public static void Update()
        => Open(new() { code = ErrorCode.NEED_CLIENT_UPGRADE, text = "1.17.0", obj = "https://play.example.org/game" });

    [GalleryScene("screens/problem/banned")]
    public static void Banned() => Open(new() { code = ErrorCode.BANNED, obj = "insults others, though we have asked for peace twice" });

    [GalleryScene("screens/problem/error")]
    public static void Error() => Open(new() { code = ErrorCode.INTERNAL_ERROR, text = "An error occurred on the server" });

    [GalleryScene("screens/problem/newer")]
    public static void Newer() => Open(new() { code = ErrorCode.INTERNAL_ERROR, key = ErrorExplanation.NewerVersion });

    [GalleryScene("screens/problem/content")]
    public static void Content() => Open(new()
    {
        code = ErrorCode.INTERNAL_ERROR,
        key = ErrorExplanation.Content,
        text = "/home/ludmila/.local/share/Velmora/server/content/data/skills/hail.json(2): There is no place \"levels.9.skill\"",
    });

    [GalleryScene("screens/problem/error-later")]
    public static void ErrorLater() => Open(new() { code = ErrorCode.INTERNAL_ERROR, text = "An error occurred on the server" }, onStart: false);

    /// <summary>A friend's server doesn't respond when the game starts.</summary>
    [GalleryScene("screens/problem/no-friends")]
    public static void NoFriends()
    {
        ChosenServer.address = new("http://192.168.178.23:4670");
        NoServer();
        ChosenServer.address = null;
    }

    /// <summary>A friend's server disappears while the player is in the menu.</summary>
    [GalleryScene("screens/problem/friends-gone")]
    public static void FriendsGone() => EmbeddedServerFallback.Show("Server|Gone");

    /// <summary>The question on which server to play, for a player who has been on several.</summary>
    [GalleryScene("screens/servers")]
    public static void Servers()
    {
        var (address, former) = (ChosenServer.address, PlayerPrefs.GetString(ServerIdentity.FormerKey, null));
        ChosenServer.address = new("http://192.168.178.23:4670");
        PlayerPrefs.SetString(ServerIdentity.FormerKey, "http://castle:4670\nhttp://[2001:db8:85a3::8a2e:370:7334]:4670\nhttps://play.example.org");
        ServerButtonComponent.Ask();
        ChosenServer.address = address;
        PlayerPrefs.SetString(ServerIdentity.FormerKey, former);
    }

    [GalleryScene("screens/login")]
    public static void Login() => WindowSystem.Show<LoginScreen>();

    [GalleryScene("screens/login/new")]
    public static void ConfirmNewPlayer()
    {
        Login();
        LoginScreen.ConfirmNewPlayer("Anna", () => { }, () => { });
    }

    [GalleryScene("screens/login/forgotten")]
    public static void Forgotten() => WindowSystem.Show<RecoveryScreen>(screen => screen.OnParametersPass("Ann", (_, _) => { }));

    [GalleryScene("screens/name")]
    public static void Name()
    {
        SignIn();
        WindowSystem.Show<UsernameScreen>();
    }

    /// <summary>Changing the name of a player with a registered account.</summary>
    [GalleryScene("screens/name/member")]
    public static void NameOfMember() => AsMember(Name);

    [GalleryScene("screens/customization")]
    public static void Customization()
    {
        SignIn();
        WindowSystem.Show<CustomizationScreen>();
    }

    [GalleryScene("screens/account/code")]
    public static void Code() => WindowSystem.Show<PromoCodeScreen>();

    [GalleryScene("screens/account/leave")]
    public static Node Leave(Pictures _)
    {
        var machine = new HostedFriends();
        WindowSystem.Show<GetPinScreen>()!.SetPin("7KX4PM");
        return machine;
    }

    [GalleryScene("screens/account/fetch")]
    public static void Fetch() => WindowSystem.Show<ConnectByPinScreen>();

    [GalleryScene("screens/account/found")]
    public static void Found()
    {
        SignIn();
        ConnectByPinScreen.Ask(new() { name = "Ludmila", exp = 9000, rating = 412 }, () => { });
    }

    [GalleryScene("screens/account/moved")]
    public static void Moved() => AccountMovedDialog.Show(AccountMovedDialog.Completed, _ => { });

    [GalleryScene("screens/account/fetched")]
    public static void Fetched() => AccountMovedDialog.Show(AccountMovedDialog.Unconfirmed, _ => { });

    [GalleryScene("screens/account/delete")]
    public static void Delete()
    {
        SignIn();
        AccountDeletion.Ask();
    }

    /// <summary>
    /// Statistics in the server's format, with this number of victories in twice as many matches. All matches after the first 24 were rated.
    /// </summary>
    public static ProfileResponseTO.StatisticTO Win(int victories) => new()
    {
        total = new()
        {
            total = new() { gameCount = 2 * victories, victoryCount = victories },
            ratingFFA = new() { gameCount = int.Max(0, 2 * (victories - 12)) },
        },
    };

    /// <summary>Gives the signed-in player the statistics of a beginner, and locks all features.</summary>
    public static void BeNew()
    {
        var player = SocialUtils.player;
        player.SetInfo(new() { updateMask = (long)ProfileRequestMask.Statistics, stat = Win(2) });
        player.features.SetData(0);
    }

    /// <summary>Runs an action for a player with a registered account.</summary>
    public static void AsMember(Action open)
    {
        (ChosenServer.access, ChosenServer.userName) = ("known", Localization.language == "ru" ? "Дудочник" : "Hedgehog");
        open();
        (ChosenServer.access, ChosenServer.userName) = (null, "");
        PlayerPrefs.SaveAndWait(); // overwrites the invented account, which may have been saved in the meantime
    }

    /// <summary>Signs in a player who has played for a while.</summary>
    public static void SignIn()
    {
        DatabaseManager.LoadIfNeeded();
        TrophyRoadManager.instance.SetData(new()); // resets the data of other scenes
        SeasonPassManager.instance.SetData(new());
        SocialUtils.player.SetMines(new());
        SocialUtils.GetActive().SetLocalProfile(new()
        {
            userId = 1,
            updateMask = (long)(ProfileRequestMask.Resources | ProfileRequestMask.RenamePrice | ProfileRequestMask.Avatars
                | ProfileRequestMask.SharedData | ProfileRequestMask.Statistics | ProfileRequestMask.Challenges | ProfileRequestMask.Premium),
            stat = Win(70),
            name = Localization.language == "ru" ? "Голодный Дудочник" : "Mighty Hedgehog",
            exp = 4200,
            currencies = new CostResources(gold: 12_345, gems: 678).ToCurrencies(),
            renamePrice = 50,
            avatarIndex = 5,
            avatarBorderIndex = 3,
            availableAvatars = [1, 2, 5],
            availableAvatarBorders = [1, 2, 3],
            sharedData = """{"c":1}""",
        });
    }

    private static void Open(Error error, bool onStart = true)
        => WindowSystem.Show<InternalErrorScreen>(screen => screen.OnParametersPass(error, onStart));
}
