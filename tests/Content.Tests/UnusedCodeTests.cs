using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Game.Tests;
using VL2.Content;
using VL2.Online;
using VL2.ServerApi;

namespace Content.Tests;

/// <summary>
/// Finds code that only tests use: classes of the library, records of the protocol, and requests to the game server. Otherwise, people who look for
/// something to use would come across them. Whatever the program uses counts as used, and so does everything that this uses in turn.
/// </summary>
public class UnusedCodeTests
{
    /// <summary>What may stay although only tests use it, grouped by the reason.</summary>
    private static readonly Dictionary<string, string[]> mayStay = new()
    {
        ["the server answers it, though this game doesn't ask"] =
        [
            "ClaimHeroTrophyRoadReward", "ClaimRaceTrophyRoadReward", "GetCraftInfo", "GetDailyBonusReward",
            "GetHeroInventoryStorage", "GetHeroSeasonStatistics", "GetTrophyRoadRewardsStatus", "RerollQuest", "TakeChallengeStep",
            "TakeQuestsData",
        ],
        ["belongs to the protocol, though neither this game nor its server speaks of it"] =
        [
            "AuthResponseTO.AuthResult", "BuySkinTO", "ChallengesTO.ChallengeStrike", "Chat.AuthTO", "ChatMember", "ChatMemberList",
            "ChatRegisterOnStateList", "ChestDataTO", "CustomerSupportMessageTO", "DailyTakeResponseTO", "FeaturesTO",
            "GetCustomerSupportInfoMsg", "GetRoomsList", "InAppChallengeType", "InventoryPutOnTO", "InventoryResponseTO",
            "InventorySprayResponseTO", "InventoryTakeOffTO", "LeagueDivisionAwardTO", "LeagueHeroTO", "LeagueTO",
            "NotifyAcceptRTO", "NotifyDeclineRTO", "NotifyFriendAcceptTO", "NotifyFriendDeclineTO", "NotifyFriendRequestTO",
            "NotifyQuestTO", "NotifyReadRTO", "OffersActivateTO", "ProfileResponseTO.ChargesTO",
            "ProfileResponseTO.TrophyRoadRewardTO", "ProfileTO", "QuestTakeResponseTO", "QuestType", "ThingAvatarsTO",
            "ThingCampaignEpisode1AllCompleteTO", "ThingCustomTO", "ThingStreamerTO", "TrophyRoadSeasonBoardRequestTO",
        ],
    };

    private static readonly Assembly[] libraries = [typeof(KX.Coroutines).Assembly, typeof(Call).Assembly];

    private static readonly Type[] all = [.. libraries
        .Concat(new[] { "Simulation", "Records", "Netplay", "Stage", "Game", "VelmoraServer", "Velmora", "Tools" }.Select(Assembly.Load))
        .SelectMany(assembly => assembly.GetTypes())];

    private static readonly ConcurrentDictionary<Type, Type[]> named = new();

    /// <summary>All names followed by a dot in the program's code, except in the file with the same name.</summary>
    private static readonly HashSet<string> written = [.. from file in ProjectFiles.all
        where Path.GetExtension(file) == ".cs" && Path.GetRelativePath(ProjectFiles.root, file).StartsWith("src", StringComparison.Ordinal)
        from word in Regex.Matches(File.ReadAllText(file), @"\b\w+(?=\.)").Select(match => match.Value).Distinct()
        where word != Path.GetFileNameWithoutExtension(file)
        select word];

    /// <summary>Methods of the game's network manager that are never called.</summary>
    private static readonly MethodInfo[] idle = FindIdle();

    [Fact]
    public void CodeThatOnlyTestsUseIsDeletedOrListedWithAReason()
    {
        string[] reasons = [.. mayStay.Values.SelectMany(names => names)];
        Report("Only tests use these. Delete them, or write down in mayStay of this test why they stay", FindUnused(reasons).Except(reasons));
        Report("These are used by now, or deleted. Remove their names from mayStay of this test", reasons.Except(FindUnused([])));

        static void Report(string what, IEnumerable<string> names) => Assert.True(!names.Any(), $"{what}:\n{string.Join('\n', names.Order())}");
    }

    private static MethodInfo[] FindIdle()
    {
        var called = all.SelectMany(ReferencedTypes.FindMethods)
            .SelectMany(method => MethodBodyReader.FindMembers(method).Select(found => found.member)
            .Where(member => member.DeclaringType == typeof(NetworkManager) && member != method)).Select(member => member.MetadataToken).ToHashSet();
        return [.. typeof(NetworkManager).GetMethods(ReferencedTypes.Own)
            .Where(method => method is { IsStatic: true, IsPublic: true, IsSpecialName: false } && !called.Contains(method.MetadataToken))];
    }

    /// <param name="kept">The names of what may stay. Everything that these use counts as used, too.</param>
    private static string[] FindUnused(string[] kept)
    {
        var waiting = new Queue<Type>(all.Where(type => !libraries.Contains(type.Assembly) || kept.Contains(NameOf(type)))
            .Concat(idle.Where(operation => kept.Contains(operation.Name)).SelectMany(FindNamed)));
        var used = new HashSet<Type>();
        while (waiting.TryDequeue(out var type))
            if (used.Add(type)) Array.ForEach(FindNamed(type), waiting.Enqueue);
        var unused = all
            .Where(type => libraries.Contains(type.Assembly) && !IsOfCompiler(type) && !used.Contains(type) && !IsWritten(type)).ToHashSet();
        return [.. idle.Select(operation => operation.Name), .. unused.Where(type => !unused.Contains(type.DeclaringType!)).Select(NameOf)];
    }

    private static Type[] FindNamed(Type type) => named.GetOrAdd(type,
        type => IsCall(type) ? [typeof(Calls)] : [.. ReferencedTypes.FindDeclared(type).Append(type.DeclaringType ?? type)
            .Concat(ReferencedTypes.FindMethods(type).Except(idle).SelectMany(FindNamed)).Distinct()]);

    private static IEnumerable<Type> FindNamed(MethodBase method) => ReferencedTypes.Find(method)
        .Concat(MethodBodyReader.FindMembers(method).Select(found => found.member).OfType<FieldInfo>().Where(field => IsCall(field.DeclaringType!))
            .SelectMany(call => call.FieldType.GetGenericArguments()));

    /// <summary>
    /// Whether a type belongs to the list of requests. The list names the records of all requests, but only those of requests that are sent or
    /// answered count as used.
    /// </summary>
    private static bool IsCall(Type type) => type.DeclaringType == typeof(Calls);

    /// <summary>Whether the code names the constants of a type. These leave no trace in the compiled program.</summary>
    private static bool IsWritten(Type type) => type.GetFields(ReferencedTypes.Own).Any(field => field.IsLiteral) && written.Contains(type.Name);

    private static bool IsOfCompiler(Type type) => type.IsDefined(typeof(CompilerGeneratedAttribute)) || type.Name.Contains('<')
        || (type.DeclaringType is { } holder && IsOfCompiler(holder));

    private static string NameOf(Type type) => type.DeclaringType is { } holder ? $"{NameOf(holder)}.{type.Name}" : type.Name;
}
