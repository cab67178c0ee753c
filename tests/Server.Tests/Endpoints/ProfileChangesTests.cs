using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Server.Economy;
using Server.People;
using Server.Store;
using Server.Tests.Battles.Played;
using Tools.Players;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

/// <summary>Tests the changes that answers report besides their own data.</summary>
public sealed partial class ProfileChangesTests
{
    private const ProfileRequestMask News = ProfileRequestMask.Drops | ProfileRequestMask.LevelUps;

    private const long Day = 24 * 60 * 60 * 1000;

    /// <summary>Fields that no answer reports: the server identifies people by them, and they never change back.</summary>
    private static readonly string[] unseen = [nameof(Person.id), nameof(Person.keys), nameof(Person.clock), nameof(Person.version)];

    private readonly IStore store = TestStore.Open();
    private readonly EconomyData economy = EconomyReader.Load();
    private GameServer server;
    private readonly Tools.Players.Player player;
    private readonly string token = Guid.NewGuid().ToString();
    private readonly Random chance = new(1);
    private long time = new DateTimeOffset(new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Local)).ToUnixTimeMilliseconds();
    private int version = 1;

    public ProfileChangesTests()
    {
        economy.events = [.. economy.events, MakeEvent(economy.events)];
        server = Start();
        player = new(server, PlayerKind.all[^1], seed: 1);
        server.players.SignIn(player.person.keys[0], Key.OfToken(token)).Wait();
    }

    /// <summary>Days pass, matches are fought, and random actions happen in any order that the game allows.</summary>
    [Fact]
    public void ChangesInAnswersKeepTheProfileComplete()
    {
        var known = Look();
        for (var round = 0; round < TestLength.Of(100); round++) ApplyChanges(known, DoSomething());
    }

    /// <summary>Most calls change several parts of a document at once. Here each part is changed separately.</summary>
    [Fact]
    public void AnswersReportEveryChangedFieldOfAPerson()
    {
        var other = server.players.Read(player.person.id).GetBlocking()!;
        for (var day = 0; day < 30; day++)
        {
            time += Day;
            player.PlaySession(5, isEvening: true);
        }
        var (own, known) = (server.players.Read(player.person.id).GetBlocking()!, Look());
        (other.name, other.avatar, other.border, other.renamings, other.memory, other.sharedData) = ("Ann", 2, 2, 1, "1", "{}");
        (other.avatars, other.borders) = ([12], [9]);
        (other.chosenHero, other.chests, other.campaign.bought, other.dailyChests) = (2, [ChestKind.Pouch], [2],
            new() { day = own.dailyChests.day, taken = 1, doubled = 1 });
        (own.today.questChanges, other.today) = (1, new() { number = own.today.number });
        foreach (var part in typeof(Person).GetFields().Where(part => !part.IsInitOnly && !unseen.Contains(part.Name)))
            foreach (var person in new[] { other, own })
            {
                Change(self => part.SetValue(self, part.GetValue(person)));
                ApplyChanges(known, Press(Calls.Profile.SetLanguage, new SetLanguageTO()));
            }
    }

    /// <summary>Some data depends only on the date, such as what heroes bring.</summary>
    [Fact]
    public void AnswersReportANewDayWithoutAnyAction()
    {
        var known = Look();
        for (var day = 0; day < 7; day++)
        {
            time += Day;
            ApplyChanges(known, Press(Calls.Profile.SetLanguage, new SetLanguageTO()));
        }
    }

    [Fact]
    public void AnswersReportOnlyChangedSections()
    {
        Press(Calls.Profile.SetLanguage, new SetLanguageTO());
        var changes = Press(Calls.Profile.SaveAvatar, new SaveAvatarTO { avatarIndex = 2 }).changes!;
        Assert.Equal((long)(ProfileRequestMask.None | ProfileRequestMask.Avatars), changes.profile!.updateMask);
        Assert.Equal(2, changes.profile.avatarIndex);
        Assert.Null(changes.fair ?? changes.quests ?? (ModelTO?)changes.tasks);
        Assert.Null(Press(Calls.Profile.SaveAvatar, new SaveAvatarTO { avatarIndex = 2 }).changes!.profile);

        Change(person => person.balance[Currency.Gold] += 10);
        changes = Press(Calls.Profile.SetLanguage, new SetLanguageTO()).changes!;
        Assert.Equal((long)(ProfileRequestMask.None | ProfileRequestMask.Resources), changes.profile!.updateMask);
        Assert.Null(changes.fair ?? changes.quests ?? (ModelTO?)changes.tasks);
    }

    /// <summary>A game repeats a request if the first answer may have got lost.</summary>
    [Fact]
    public void ARepeatedRequestGetsTheSameChanges()
    {
        Press(Calls.Profile.SetLanguage, new SetLanguageTO());
        Change(person => person.news.levelUps.Add(new() { gold = 100 }));
        var before = version;
        foreach (var _ in new[] { 1, 2 })
        {
            version = before;
            Assert.Equal(100,
                Assert.Single(Press(Calls.Profile.SaveAvatar, new SaveAvatarTO { avatarIndex = 2 }, "press").changes!.profile!.levelUps!).gold);
        }
        Assert.Null(Press(Calls.Profile.SetLanguage, new SetLanguageTO()).changes!.profile);
        Assert.Equal("""{"avatarIndex":2}""", player.person.answers.Find("press"));
    }

    /// <summary>After a power failure the last changes are missing on the disk, or the owner has restored an older file.</summary>
    [Theory]
    [InlineData(0)] // refused
    [InlineData(1)] // with this change the server's version reaches the one that the game knows
    public void AfterALossOfDataTheWholeProfileIsSent(int count)
    {
        Press(Calls.Profile.SetLanguage, new SetLanguageTO());
        var (lastCall, lost) = (time, version + 1);
        time += Day;
        version = lost;
        var answer = Press(Calls.Shop.BuyGold, new BuyFairTO { count = count });
        Assert.Equal((count == 0, lastCall), (answer.error != null, answer.changes!.profile!.restoredFrom));
        Assert.NotNull(answer.changes.profile.currencies);
        Assert.NotNull(answer.changes.fair);
        Assert.True(answer.i > lost);
        Assert.Equal(0, Press(Calls.Profile.SetLanguage, new SetLanguageTO()).changes?.profile?.restoredFrom ?? 0);

        version = lost; // as known to the player's other machine
        Assert.NotNull(Press(Calls.Profile.SetLanguage, new SetLanguageTO()).changes?.profile?.currencies);
    }

    /// <summary>
    /// The game first only reads something, and then sends several changes at the same time. Any server can answer each of them, and after a refusal
    /// the document is read again.
    /// </summary>
    [Theory]
    [InlineData(0)] // refused
    [InlineData(1)]
    public async Task DataLossIsReportedOnceWithTheRestoredTime(int count)
    {
        Press(Calls.Profile.SetLanguage, new SetLanguageTO());
        var (lastCall, lost) = (time, version + 100);
        time += Day;
        server = Start();
        Ask<QuestsResponseTO>(Calls.Quests.Get);
        server = Start();
        time += Day / 2;

        var earlier = new TaskCompletionSource<string>();
        var holding = server.players.Change(player.person.id, null, _ => earlier.Task);
        var calls = Array.ConvertAll([1, 2, 3], _ => SendAsync(Calls.Shop.BuyGold, new BuyFairTO { count = count }, known: lost));
        earlier.SetResult("");
        await holding;
        var answers = Array.ConvertAll(await Task.WhenAll(calls), answer => JSON.Deserialize<ResponseData<ModelTO>>(answer)!);
        Assert.Equal([lastCall], answers.Select(answer => answer.changes!.profile!.restoredFrom).Where(time => time != 0));
        Assert.All(answers, answer => Assert.InRange(answer.i - answers[0].i, -10, 10));
    }

    [Fact]
    public void ImpossibleProfileVersionFromAClientIsIgnored()
    {
        Press(Calls.Profile.SetLanguage, new SetLanguageTO());
        var before = version;
        version = int.MaxValue;
        Assert.Equal(before + 1, Press(Calls.Profile.SetLanguage, new SetLanguageTO()).i);
    }

    /// <summary>
    /// Creates an event that never ends, with all parts of the other events. The small wheel is left out, since an event can't have two wheels.
    /// </summary>
    private static Event MakeEvent(Event[] others)
    {
        var all = new Event { number = 900, name = "Test", weeks = [.. Enumerable.Range(1, EventOccurrence.WeeksOfYear)], days = 7 };
        foreach (var part in typeof(Event).GetFields().Where(field => field.DeclaringType == typeof(Event) && field.GetValue(all) == null))
            part.SetValue(all, others.Select(part.GetValue).First(rules => rules != null));
        all.smallWheel = null;
        return all;
    }

    /// <summary>Applies the changes that an answer reports. Everything else must still be as the game knows it.</summary>
    private void ApplyChanges(Dictionary<string, string> known, ResponseData<ModelTO> answer)
    {
        foreach (var (part, text) in Look())
            if (HasCome(part, answer.changes)) known[part] = text;
            else Assert.True(known[part] == text, $"No answer reports that {part} has changed from {known[part]} to {text}");
    }

    private ResponseData<ModelTO> DoSomething()
    {
        var (number, other) = (chance.Next(1, 9), chance.Next(4));
        time += 10 * 60 * 1000; // no battle is faster
        player.Reload();
        switch (chance.Next(5))
        {
            case 0:
                Change(person => person.balance = Enum.GetValues<Currency>().ToDictionary(currency => currency, _ => 5000));
                var products = Shelf.all.SelectMany(shelf => shelf.GetProducts(new CallContext(server, player.person))).ToArray();
                return Press(Calls.Shop.Buy, new BuyFairTO { id = products[chance.Next(products.Length)].id, count = number });
            case 1:
                time += chance.Next(3) * Day / 2;
                player.PlaySession(1, isEvening: true);
                break;
            case 2:
                Habit.all[chance.Next(Habit.all.Length)].Follow(player);
                break;
            case 3:
                return chance.Next(10) switch
                {
                    0 => Press(Calls.Profile.SaveAvatar, new SaveAvatarTO { avatarIndex = number }),
                    1 => Press(Calls.Profile.SaveBorder, new SaveAvatarBorderTO { avatarBorderIndex = number }),
                    2 => Press(Calls.Profile.SaveName, new ProfileNameTO { name = $"Name {number}" }),
                    3 => Press(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = $$"""{"c":{{number}}}""" }),
                    4 => Press(Calls.Profile.SaveClientData, new BinDataTO { binData = $"{number}" }),
                    5 => Press(Calls.Heroes.Choose, new SetSkinTO { heroId = number }),
                    6 => Press(Calls.Heroes.SetEmotion, new SetEmotionTO { heroId = number, slotId = other, emotionId = chance.Next(13) }),
                    7 => Press(Calls.Skills.Equip, new SelectHeroSkillTO { heroId = number, slot = 1 + other, skillId = chance.Next(33) }),
                    8 => Press(Calls.Skills.ChooseTalent, new SelectHeroTalentTO { heroId = number, talentId = other }),
                    _ => Press(Calls.Skills.ResetTree),
                };
            default:
                var quests = Ask<QuestsResponseTO>(Calls.Quests.Get).data!.quests!;
                return Press(Calls.Quests.Reroll, new IdTO { id = quests[chance.Next(quests.Length)].id });
        }
        return Press(Calls.Profile.SetLanguage, new SetLanguageTO());
    }

    /// <summary>Reads the common data of every profile, the additional data of each section, and everything that has a call of its own.</summary>
    private Dictionary<string, string> Look()
    {
        var always = LookAt(ProfileRequestMask.None);
        var parts = Enum.GetValues<ProfileRequestMask>().Where(section => section > ProfileRequestMask.None && (section & News) == 0)
            .ToDictionary(section => $"{section}", section => string.Join(',', LookAt(section).Except(always)));
        parts.Add($"{ProfileRequestMask.None}", string.Join(',', always));
        foreach (var call in new Call[] { Calls.Shop.GetMarket, Calls.Quests.Get }) parts.Add(call.path, Look(call));
        parts.Add(Calls.Quests.GetTasks.path, Look(Calls.Quests.GetTasks, new MetaQuestRequestTO { requestMask = (long)MetaQuestsRequestMask.Full }));
        var events = JsonNode.Parse(Look(Calls.Events.GetAll))!["data"]!["items"]!.AsArray();
        parts.Add(Calls.Events.GetAll.path, string.Join(',', events.Skip(1))); // the first one is the season's pass
        return parts;
    }

    private IEnumerable<string> LookAt(ProfileRequestMask section)
        => JsonNode.Parse(Look(Calls.Profile.Get, new ProfileRequestTO { updateMask = (long)section }))!["data"]!.AsObject()
            .Where(field => field.Key != "updateMask").Select(field => $"{field.Key}: {field.Value?.ToJsonString()}");

    private string Look(Call call, ModelTO? request = null) => Places().Replace(Seconds().Replace(Send(call, request), "${1}0"), "$1[]");

    private static bool HasCome(string part, ChangesTO? changes) => part switch
    {
        _ when changes == null => false,
        _ when Enum.TryParse<ProfileRequestMask>(part, out var section)
            => changes.profile != null && ((ProfileRequestMask)changes.profile.updateMask & section) != 0,
        _ when part == Calls.Shop.GetMarket.path => changes.fair != null,
        _ when part == Calls.Quests.Get.path => changes.quests != null,
        _ when part == Calls.Events.GetAll.path => changes.events != null,
        _ => changes.tasks != null,
    };

    private void Change(Action<Person> change) => server.players.Change(player.person.id, null, person =>
    {
        change(person);
        return Task.FromResult("");
    }).Wait();

    /// <summary>Calls the server like a game that knows the player's data up to a certain version.</summary>
    private ResponseData<ModelTO> Press(Call call, ModelTO? request = null, string? idempotencyKey = null)
    {
        var answer = Ask<ModelTO>(call, request, idempotencyKey, version);
        version = answer.i;
        return answer;
    }

    private ResponseData<T> Ask<T>(Call call, ModelTO? request = null, string? idempotencyKey = null, int known = 0)
        => JSON.Deserialize<ResponseData<T>>(Send(call, request, idempotencyKey, known))!;

    private string Send(Call call, ModelTO? request, string? idempotencyKey = null, int known = 0)
        => SendAsync(call, request, idempotencyKey, known).Result;

    private Task<string> SendAsync(Call call, ModelTO? request, string? idempotencyKey = null, int known = 0)
        => server.calls.Answer(new(call.path, token) { idempotencyKey = idempotencyKey, knownVersion = known },
        JSON.Serialize(new RequestData<ModelTO>(request)));

    private GameServer Start() => new(store, new SimulatedClock(() => time), economy, SeededMatch.records);

    /// <summary>Values that only count down or up, or depend on what others do.</summary>
    [GeneratedRegex("(\"(i|nowTs|position|\\w*[sS]ec\\w*)\":)\\d+")]
    private static partial Regex Seconds();

    /// <summary>Tables of contests, with nested brackets: other players continue meanwhile.</summary>
    [GeneratedRegex("""("(?:ladder|dailyTop|allTimeTop)":)\[(?>[^\[\]]|(?<open>\[)|(?<-open>\]))*\]""")]
    private static partial Regex Places();
}
