using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Events.Rules;

/// <summary>The special rules of battles, and whether the player has seen them.</summary>
public static class CustomRulesManager
{
    private const int New = 1, Seen = 0;

    public static CustomRulesInfo? GetInfo(int id) => DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == id);

    public static CustomRulesGroupInfo? GetGroupInfo(int id) => DatabaseManager.GetFilteredFirst<CustomRulesGroupInfo>(group => group.clientId == id);

    /// <summary>The index of the current step: the first whose reward the player hasn't taken, or else the last one.</summary>
    public static int FindStep(ChallengeGroupItem.ChallengeItem challenge)
    {
        var steps = challenge.steps ?? [];
        var open = Array.FindIndex(steps, step => step.status != (byte)CustomRulesStatus.Complete);
        return open >= 0 ? open : steps.Length - 1;
    }

    /// <summary>The status of the current step.</summary>
    public static CustomRulesStatus GetStatus(ChallengeGroupItem.ChallengeItem challenge)
        => (CustomRulesStatus)(challenge.steps?.ElementAtOrDefault(FindStep(challenge))?.status ?? 0);

    /// <summary>Whether the event is active and the player hasn't seen its rules yet.</summary>
    public static bool IsNew(ChallengeGroupItem group)
        => group.phase == (byte)CustomRulesPhase.InProgress && PlayerPrefs.GetInt(KeyOf(group), New) == New;

    /// <summary>Marks the rules as seen.</summary>
    public static void SetSeen(ChallengeGroupItem group)
    {
        if (!IsNew(group)) return;
        PlayerPrefs.SetInt(KeyOf(group), Seen);
        PlayerPrefs.Save();
        SocialUtils.player.RaiseCallback(CallbackEventType.ChallengesChanged);
    }

    /// <summary>Gives all human players of a local match the special rule that a developer has chosen for testing.</summary>
    public static void Test(Matching.Result match)
    {
        if (UsersManager.localProperties.testRule is not { } name) return;
        if (DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.name == name) is not { } rule) return;
        foreach (var player in match.connectedPlayers)
            if (!player.isBot) player.user.sharedModifiers = [.. player.user.sharedModifiers.Union([rule.clientId])];
    }

    private static string KeyOf(ChallengeGroupItem group) => $"LocalProfile.Counters.CustomRules.{group.id}.new";
}
