using System.Text.Json;
using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>Provides responses while there is no server: cached ones from the server, and those in "content/offline.json".</summary>
public sealed class OfflineAnswers
{
    /// <summary>The sections of the profile that contain news, which are shown to the player only once.</summary>
    public const ProfileRequestMask News = ProfileRequestMask.Drops | ProfileRequestMask.LevelUps;

    /// <summary>The request for the whole profile. Only its response is cached. Offline, it also answers requests for parts of the profile.</summary>
    private static readonly string wholeProfile = JSON.Serialize(new RequestData<ModelTO>(new ProfileRequestTO()));

    private readonly StoredAnswers stored = new();
    private readonly Lazy<Dictionary<string, string>> builtIn = new(() => ReadBuiltIn(ContentFolder.Of("offline.json")));

    public void SetPlayer(long userId) => stored.SetPlayer(userId);

    public void ForgetPlayer() => stored.ForgetPlayer();

    public void Keep(Question question, Reply reply)
    {
        if (!question.call.onlyReads || question.call.isPassing) return;
        if (question.call != Calls.Profile.Get || question.text == wholeProfile) stored.Keep(question.call, question.text, reply);
    }

    /// <summary>The server's last response to exactly this request.</summary>
    public Reply? FindLast(Question question) => question.call.onlyReads ? stored.Find(question.call, question.text) : null;

    /// <summary>
    /// Deletes a cached response that can't be read. Otherwise it would stay in the cache for as long as the server's response doesn't change.
    /// </summary>
    public void Drop(Question question) => stored.Drop(question.call);

    /// <summary>Returns the response to use when the server doesn't answer; null if the game has none.</summary>
    /// <param name="isAlone">Whether there is no server now. If there is a server, only its last response to exactly this request is used.</param>
    public ResponseData<T>? Answer<T>(Question question, bool isAlone)
    {
        // The profile that the game has in memory is newer than any stored one.
        if (question.call == Calls.Profile.Get && IPlatform.current is { isKnown: true }) return null;
        var answer = JSON.DeserializeWarily<ResponseData<T>>(isAlone ? Find(question) : FindLast(question)?.text);
        if (answer is { data: ProfileResponseTO profile }) // the player has already seen the news in it
            (profile.updateMask, profile.restoredFrom) = ((long)~(News | ProfileRequestMask.SeasonCompletion), 0);
        return answer;
    }

    private string? Find(Question question)
    {
        if (question.call == Calls.Profile.Get) return stored.Find(Calls.Profile.Get, wholeProfile)?.text ?? ShowNewPlayer();
        if (question.call == Calls.Heroes.GetAll) return FindLast(question)?.text ?? ShowAllHeroes();
        return FindLast(question)?.text ?? builtIn.Value.GetValueOrDefault(question.call.path);
    }

    private static string ShowNewPlayer() => JSON.Serialize(new ResponseData<ProfileResponseTO>(new()
    {
        heroClientId = 1,
        heroes = [.. allHeroes.Select(id => new ProfileResponseTO.HeroClientTO { clientId = id, stat = new() })],
        defaults = new(),
        passive = new() { skills = [], awardsAcquired = [] },
        hero90 = new(),
    }));

    private static string ShowAllHeroes() => JSON.Serialize(new ResponseData<HeroResponseTO>(new()
    {
        heroes = [.. from id in allHeroes
                     select new HeroResponseTO.Hero { clientId = id, unlocked = true, upgrades = [], trophyRoad = new() { ranks = [] } }],
    }));

    private static IEnumerable<int> allHeroes => DatabaseManager.GetFiltered<HeroInfo>().Select(hero => hero.clientId).Where(id => id > 0);

    private static Dictionary<string, string> ReadBuiltIn(string file)
    {
        using var document = JsonDocument.Parse(File.ReadAllBytes(file), new() { CommentHandling = JsonCommentHandling.Skip });
        return document.RootElement.EnumerateObject().ToDictionary(answer => answer.Name, answer => $"{{\"data\":{answer.Value.GetRawText()}}}");
    }
}
