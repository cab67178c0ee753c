using System.Collections;
using System.Security.Cryptography;
using KX;
using KX.Engine;
using Stage.Windows;
using Tracora;
using VL2.Database;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Accounts;

/// <summary>Asks the player for consent to collect usage statistics, if the server wants them. Without consent, nothing is sent.</summary>
public sealed class ConsentManager : BaseManager<ConsentManager>
{
    private const string AnswerKey = "LocalUser.GDPR.v3", NumberKey = "LocalUser.GDPR.Number";

    /// <summary>The key of the answer to an earlier version of the question. Players who refused then aren't asked again.</summary>
    private const string FormerAnswerKey = "LocalUser.GDPR.v2";
    private const int Yes = 1, No = 2;

    /// <summary>
    /// Amounts such as the player's gold are rounded down to these steps in the statistics, because exact ones could identify the player.
    /// </summary>
    private static readonly int[] steps = [0, 1, 3, 10, 30, 100, 300, 1000, 3000, 10_000, 30_000, 100_000, 300_000, 1_000_000];

    /// <summary>The address for statistics; null if the server doesn't collect any.</summary>
    private Uri? server;

    public bool isRequired => server != null;

    public bool isGiven
    {
        get => isRequired && PlayerPrefs.GetInt(KeyOf(AnswerKey), 0) == Yes;
        set
        {
            if (!isRequired || (value == isGiven && hasAnswered)) return;
            PlayerPrefs.SetInt(KeyOf(AnswerKey), value ? Yes : No);
            if (value) Begin();
            else End();
        }
    }

    private bool hasAnswered => PlayerPrefs.HasKey(KeyOf(AnswerKey)) || PlayerPrefs.GetInt(KeyOf(FormerAnswerKey), 0) == No;

    /// <summary>Starts the statistics if the player has agreed to them on this server. Players who haven't answered yet are asked.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        var found = ChosenServer.Read(UsersManager.context.statHost ?? "");
        if (found != null && found == server) return base.InitializeAfterAuth(callback);
        AnalyticsManager.Close();
        server = found;
        if (isGiven) Begin();
        else if (isRequired && !hasAnswered) PopupQueue.Add(PopupQueue.Urgency.News, Ask);
        else AnalyticsManager.Close(forgets: true); // deletes what was recorded during the start
        return base.InitializeAfterAuth(callback);
    }

    private void Ask()
    {
        if (isRequired && !hasAnswered) WindowSystem.Show<GDPRScreen>(screen => screen.OnParametersPass(answer => isGiven = answer));
    }

    private void Begin()
    {
        var number = PlayerPrefs.GetString(KeyOf(NumberKey), null);
        if (number == null) PlayerPrefs.SetString(KeyOf(NumberKey), number = RandomNumberGenerator.GetHexString(16, lowercase: true));
        AnalyticsManager.Open(FindBuffer(), number);
        var player = SocialUtils.player;
        AnalyticsManager.SendEvent("session_start", [("version", $"{ProductInfo.Release}"), ("variants", string.Join('|', player.splitTests)),
            ("battles", $"{player.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games)}"),
            ("player_level", $"{player.level}"),
            .. ListBelongings(player).Select(owned => (owned.key, $"{steps.LastOrDefault(step => step <= owned.count)}"))]);
    }

    private static IEnumerable<(string key, int count)> ListBelongings(LocalUser player)
    {
        yield return ("player_league_rating", player.leagueRating);
        yield return ("player_gold", player.resources.gold);
        yield return ("player_gems", player.resources.gems);
        yield return ("player_runes", player.resources.runes);
        yield return ("player_premium_days", (int)TimeSpan.FromSeconds(player.premium.secs).TotalDays);
        yield return ("player_glyphs", player.forge.data.glyphs);
        var artifacts = HeroInventoryManager.gear.all.Concat(HeroInventoryManager.forged).OfType<ArtifactInfo>()
            .ToLookup(artifact => artifact.rarity, HeroInventoryManager.CountOwned);
        foreach (var rarity in Enum.GetValues<HeroInventoryItemRarity>())
        {
            yield return ($"player_shards_{rarity}", player.forge.CountShards(rarity));
            yield return ($"player_artifacts_{rarity}", artifacts[rarity].Sum());
        }
    }

    /// <summary>
    /// Stops the statistics, and deletes those that haven't been sent. The random id that stands for the player in the statistics is deleted, too.
    /// </summary>
    private void End()
    {
        AnalyticsManager.Close(forgets: true);
        FindBuffer().StopAndDelete();
        PlayerPrefs.DeleteKey(KeyOf(NumberKey));
    }

    /// <summary>The local buffer for statistics that haven't been sent yet.</summary>
    private TracoraFileBuffer FindBuffer()
    {
        var place = server!;
        return new(Path.Combine(DataFolder.Path, ".tracora", Uri.EscapeDataString(place.Authority)), lines => HttpSender.Upload(place, token, lines));
    }

    /// <summary>The player's token for the server. It can change while the game runs.</summary>
    private static string token => NetworkManager.instance.connector.token ?? "";

    /// <summary>
    /// The key for a stored value of this player on this server. On servers with registered accounts it includes the player's id, because several
    /// players may share the device.
    /// </summary>
    private string KeyOf(string key)
        => ChosenServer.userName == "" ? $"{key}.{server!.Authority}" : $"{key}.{server!.Authority}.{SocialUtils.player.serverUserId}";
}
