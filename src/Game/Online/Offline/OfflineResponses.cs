using System.Text.Json;
using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>Provides responses while the server doesn't answer: the last ones that it has sent, or built-in ones.</summary>
public sealed class OfflineResponses
{
    /// <summary>The sections of the profile with new rewards, which are shown to the player only once.</summary>
    public const ProfileRequestMask News = ProfileRequestMask.Drops | ProfileRequestMask.LevelUps;

    /// <summary>The request for the whole profile. Its response is stored, but responses with parts of the profile aren't.</summary>
    private static readonly string wholeProfile = JSON.Serialize(new RequestData<ModelTO>(new ProfileRequestTO()));

    private readonly ResponseCache cache = new();
    private readonly Lazy<Dictionary<string, string>> builtIn = new(() => ReadBuiltIn(ContentFolder.Of("offline.json")));

    public void SetPlayer(long userId) => cache.SetPlayer(userId);

    public void ForgetPlayer() => cache.ForgetPlayer();

    public void Keep(OutgoingRequest request, Reply reply)
    {
        if (!request.call.isReadOnly || request.call.isShortLived) return;
        if (request.call != Calls.Profile.Get || request.text == wholeProfile) cache.Keep(request.call, request.text, reply);
    }

    /// <summary>Returns the stored response to exactly this request; null if there is none.</summary>
    public Reply? FindLast(OutgoingRequest request) => request.call.isReadOnly ? cache.Find(request.call, request.text) : null;

    /// <summary>Deletes a stored response that can't be read, so that the server sends it again.</summary>
    public void Drop(OutgoingRequest request) => cache.Drop(request.call);

    /// <summary>Returns the response to use when the server doesn't answer; null if the game has none.</summary>
    /// <param name="isAlone">Whether there is no server now. If there is a server, only its last response to exactly this request is used.</param>
    public ResponseData<T>? GetResponse<T>(OutgoingRequest request, bool isAlone)
    {
        // The game already has a profile in memory, and no stored one is newer.
        if (request.call == Calls.Profile.Get && IPlatform.current is { isKnown: true }) return null;
        var response = JSON.DeserializeUntrusted<ResponseData<T>>(isAlone ? Find(request) : FindLast(request)?.text);
        if (response is { data: ProfileResponseTO profile }) // the news in a stored profile isn't shown again
            (profile.updateMask, profile.restoredFrom) = ((long)~(News | ProfileRequestMask.SeasonCompletion), 0);
        return response;
    }

    private string? Find(OutgoingRequest request)
    {
        if (request.call == Calls.Profile.Get) return cache.Find(Calls.Profile.Get, wholeProfile)?.text ?? ShowNewPlayer();
        if (request.call == Calls.Heroes.GetAll) return FindLast(request)?.text ?? ShowAllHeroes();
        return FindLast(request)?.text ?? builtIn.Value.GetValueOrDefault(request.call.path);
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
