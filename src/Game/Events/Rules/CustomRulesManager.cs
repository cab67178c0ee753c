using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Events.Rules;

/// <summary>Knows all rules by which battles can be different, and which groups of them are new to the player.</summary>
public static class CustomRulesManager
{
    private const int New = 1, Seen = 0;

    public static CustomRulesInfo? GetInfo(int id) => DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == id);

    public static CustomRulesGroupInfo? GetGroupInfo(int id) => DatabaseManager.GetFilteredFirst<CustomRulesGroupInfo>(group => group.clientId == id);

    /// <summary>
    /// The victory by some rules that matters now: the first whose reward the player hasn't taken. When they have all of them, it is the last one.
    /// </summary>
    public static int FindStep(ChallengeGroupItem.ChallengeItem challenge)
    {
        var steps = challenge.steps ?? [];
        var open = Array.FindIndex(steps, step => step.status != (byte)CustomRulesStatus.Complete);
        return open >= 0 ? open : steps.Length - 1;
    }

    /// <summary>How far the player is with that victory, and with what it brings.</summary>
    public static CustomRulesStatus GetStatus(ChallengeGroupItem.ChallengeItem challenge)
        => (CustomRulesStatus)(challenge.steps?.ElementAtOrDefault(FindStep(challenge))?.status ?? 0);

    /// <summary>Whether the player hasn't looked at the rules yet. What is over is never new.</summary>
    public static bool IsNew(ChallengeGroupItem group)
        => group.phase == (byte)CustomRulesPhase.InProgress && PlayerPrefs.GetInt(KeyOf(group), New) == New;

    /// <summary>Remembers that the player has looked at the rules.</summary>
    public static void SetSeen(ChallengeGroupItem group)
    {
        if (!IsNew(group)) return;
        PlayerPrefs.SetInt(KeyOf(group), Seen);
        PlayerPrefs.Save();
        SocialUtils.player.RaiseCallback(CallbackEventType.ChallengesChanged);
    }

    /// <summary>Lets a developer try out rules: the people of a match on this machine bring them along.</summary>
    public static void Test(Matching.Result match)
    {
        if (UsersManager.localProperties.testRule is not { } name) return;
        if (DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.name == name) is not { } rule) return;
        foreach (var player in match.connectedPlayers)
            if (!player.isBot) player.user.sharedModifiers = [.. player.user.sharedModifiers.Union([rule.clientId])];
    }

    private static string KeyOf(ChallengeGroupItem group) => $"LocalProfile.Counters.CustomRules.{group.id}.new";
}
