using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.CustomRulesResponseTO;

namespace VL2.Events.Rules;

/// <summary>Knows the groups of rules by which the player can win, and which of them are new to them.</summary>
public sealed class CustomRulesManager() : FollowingManager<CustomRulesManager>(CallbackEventType.CustomRulesChanged)
{
    private const int New = 1, Seen = 0, Unknown = -1;

    /// <summary>Those that the player can play now.</summary>
    private static IEnumerable<ChallengeGroupItem> open => SocialUtils.player.customRules.groups.Where(IsOpen);

    /// <returns>None if the event has no such rules.</returns>
    public static ChallengeGroupItem? Find(int eventNumber) => Array.Find(SocialUtils.player.customRules.groups, group => group.challengeId == eventNumber);

    public static CustomRulesInfo? GetInfo(int id) => DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == id);

    public static CustomRulesGroupInfo? GetGroupInfo(int id) => DatabaseManager.GetFilteredFirst<CustomRulesGroupInfo>(group => group.clientId == id);

    public static int GetNewCount() => open.Count(IsNew);

    /// <summary>What is over is never new, also if the player hasn't looked at it.</summary>
    public static bool IsNew(ChallengeGroupItem group) => IsOpen(group) && PlayerPrefs.GetInt(KeyOf(group), Unknown) == New;

    /// <summary>The player looks at them.</summary>
    public static void SetSeen()
    {
        if (GetNewCount() == 0) return;
        Mark(open, Seen);
        SocialUtils.player.RaiseCallback(CallbackEventType.EventsChanged);
    }

    /// <summary>A developer tries out rules: the people of a match on this machine bring them along.</summary>
    public static void Test(Matching.Result match)
    {
        if (UsersManager.localProperties.testRule is not { } name) return;
        var rule = DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.name == name);
        foreach (var player in match.connectedPlayers)
            if (!player.isBot) player.user.sharedModifiers = rule == null ? [] : [rule.clientId];
    }

    protected override void Refresh()
    {
        Mark(open.Where(group => PlayerPrefs.GetInt(KeyOf(group), Unknown) == Unknown), New);
        profile.RaiseCallback(CallbackEventType.EventsChanged);
    }

    private static bool IsOpen(ChallengeGroupItem group) => group.phase == (byte)CustomRulesPhase.InProgress;

    private static void Mark(IEnumerable<ChallengeGroupItem> groups, int mark)
    {
        foreach (var group in groups.ToArray()) PlayerPrefs.SetInt(KeyOf(group), mark);
        PlayerPrefs.Save();
    }

    private static string KeyOf(ChallengeGroupItem group) => $"LocalProfile.Counters.CustomRules.{group.id}.new";
}
