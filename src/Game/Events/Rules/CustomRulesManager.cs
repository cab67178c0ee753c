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

    /// <summary>How far the player is with some rules of a group, and with what their first victory there brings.</summary>
    public static CustomRulesStatus GetStatus(ChallengeGroupItem.ChallengeItem challenge)
        => challenge.steps is [var step, ..] ? (CustomRulesStatus)step.status : CustomRulesStatus.NotStarted;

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
        var rule = DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.name == name);
        foreach (var player in match.connectedPlayers)
            if (!player.isBot) player.user.sharedModifiers = rule == null ? [] : [rule.clientId];
    }

    private static string KeyOf(ChallengeGroupItem group) => $"LocalProfile.Counters.CustomRules.{group.id}.new";
}
