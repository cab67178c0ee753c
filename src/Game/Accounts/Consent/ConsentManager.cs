using System.Collections;
using System.Security.Cryptography;
using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Accounts;

/// <summary>
/// Asks each player once for each server that wants to know how people play. They can change the answer in the settings. Without a yes the game
/// tells nothing.
/// </summary>
public sealed class ConsentManager : BaseManager<ConsentManager>
{
    private const string AnswerKey = "LocalUser.GDPR.v2", NumberKey = "LocalUser.GDPR.Number";
    private const int Yes = 1, No = 2;

    /// <summary>Where the server wants to be told; null if it doesn't want to know anything.</summary>
    private Uri? server;

    public bool isAsked => server != null;

    public bool isGiven
    {
        get => isAsked && PlayerPrefs.GetInt(KeyOf(AnswerKey), 0) == Yes;
        set
        {
            if (!isAsked || (value == isGiven && hasAnswered)) return;
            PlayerPrefs.SetInt(KeyOf(AnswerKey), value ? Yes : No);
            if (value) Begin();
            else End();
        }
    }

    private bool hasAnswered => PlayerPrefs.HasKey(KeyOf(AnswerKey));

    /// <summary>Asks anew, also when a server has been away, and another may stand in its place. If it's the same, all goes on.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        var found = ChosenServer.Read(UsersManager.context.statHost ?? "");
        if (found != null && found == server) return base.InitializeAfterAuth(callback);
        AnalyticsManager.Close();
        server = found;
        if (isGiven) Begin();
        else if (isAsked && !hasAnswered) PopupQueue.Add(PopupQueue.Urgency.Invitation, Ask);
        else AnalyticsManager.Close(forgets: true); // nobody may know how the game has started
        return base.InitializeAfterAuth(callback);
    }

    private void Ask()
    {
        if (isAsked && !hasAnswered) WindowSystem.Show<GDPRScreen>(screen => screen.OnParametersPass(answer => isGiven = answer));
    }

    private void Begin()
    {
        var number = PlayerPrefs.GetString(KeyOf(NumberKey), null);
        if (number == null) PlayerPrefs.SetString(KeyOf(NumberKey), number = RandomNumberGenerator.GetHexString(16, lowercase: true));
        var place = server!;
        AnalyticsManager.Open(
            new(Path.Combine(DataFolder.Path, ".tracora", Uri.EscapeDataString(place.Authority)), lines => HttpSender.Upload(place, token, lines)),
            number);
        var player = SocialUtils.player;
        AnalyticsManager.SendEvent("session_start", ("version", $"{ProductInfo.VERSION}"), ("variants", string.Join('|', player.splitTests)),
            ("battles", $"{player.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games)}"));
    }

    /// <summary>Stops telling. Whoever agrees again later is somebody new.</summary>
    private void End()
    {
        AnalyticsManager.Close(forgets: true);
        PlayerPrefs.DeleteKey(KeyOf(NumberKey));
    }

    /// <summary>The player's token, which changes while the game runs.</summary>
    private static string token => NetworkManager.instance.connector.token ?? "";

    /// <summary>
    /// The key for an answer of this player. Where people enter by a name, several can share this machine, and each answers for themselves.
    /// </summary>
    private string KeyOf(string key)
        => ChosenServer.userName == "" ? $"{key}.{server!.Authority}" : $"{key}.{server!.Authority}.{SocialUtils.player.serverUserId}";
}
