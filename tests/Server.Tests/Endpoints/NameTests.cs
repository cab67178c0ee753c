using Server.Endpoints;
using Server.People;
using Server.Store;
using Server.Tests.Battles.Played;
using Server.Tests.People;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

public sealed class NameTests
{
    private readonly PlayerSimulation simulation = new();

    [Theory]
    [InlineData("  Old   Fox ", "Old Fox")]
    [InlineData("Лиса", "Лиса")]
    [InlineData("Zoë 2", "Zoë 2")]
    [InlineData("狐狸", "狐狸")]
    [InlineData("Renée 狐Fox", "Renée 狐Fox")]
    [InlineData("Семён й Żółć Ổ", "Семён й Żółć Ổ")]
    [InlineData("กำ की 𠮷野", "กำ की 𠮷野")]
    [InlineData("ਬਰਾੜ", "ਬਰਾੜ")]
    [InlineData("A", null)]
    [InlineData("   ", null)]
    [InlineData("--", null)]
    [InlineData("Fox\u202Eadmin", null)]
    [InlineData("Fo\u200Bx", null)]
    [InlineData("Rene\u0301e", null)] // looks like "Renée"
    [InlineData("Ｆｏｘ", null)]
    [InlineData("Fox２", null)]
    [InlineData("𝐅𝐨𝐱", null)]
    [InlineData("F\u043ex", null)] // with a Cyrillic "о"
    [InlineData("\u0421ow", null)]
    [InlineData("Fox\u3164", null)] // from here on with invisible letters
    [InlineData("Fox \u3164", null)]
    [InlineData("Fox\u115F", null)]
    [InlineData("Fox\u1160", null)]
    [InlineData("Fox\uFFA0", null)]
    [InlineData("Fo\u034Fx", null)]
    [InlineData("狐\uFE00", null)]
    [InlineData("<b>Fox</b>", null)]
    [InlineData("\ud800 Fox", null)]
    [InlineData("A name that never seems to end", null)]
    public void OnlyReadableNamesAreAccepted(string wish, string? name)
    {
        if (name == null) Assert.Equal(ErrorCode.VALIDATION, simulation.player.Fail(Calls.Profile.SaveName, new ProfileNameTO { name = wish }));
        else Assert.Equal(name, Save(wish).name);
        if (name != null) Assert.Equal(name, simulation.profile.name);
    }

    /// <summary>If each digit doubled the time, a few such names could keep the server busy.</summary>
    [Fact]
    public async Task NameWithManyDigitsIsCheckedQuickly()
        => Assert.True(await Task.Run(() => NameAlphabets.AreUnmixed($"{new string('0', 40)}ж")).WaitAsync(TestTimeout.Longest));

    [Fact]
    public void TheFirstRenamingIsFree()
    {
        Assert.Equal(0, simulation.profile.renamePrice);
        Assert.Equal(0, Save("Badger").renamePrice); // the first name was given by the game
        Assert.Equal(10, Save("Fox").renamePrice);
        Assert.Equal(10, Save("Fox").renamePrice);
        Assert.Equal(20, simulation[Currency.Gems]);
        Save("Wolf");
        Assert.Equal(10, simulation[Currency.Gems]);
    }

    /// <summary>There it replaces a random name by one that the player has chosen elsewhere. Where others play, any client could claim it.</summary>
    [Theory]
    [InlineData(true, false, 0)]
    [InlineData(true, true, 10)]
    [InlineData(false, true, 10)]
    public void SilentRenamingIsFreeOnlyOnAnUnsharedHomeServer(bool isHome, bool isShared, int price)
    {
        var server = new GameServer(TestStore.Open(), records: SeededMatch.records, owner: new() { isHome = isHome }) { isShared = isShared };
        var player = new Player(server);
        player.Call(Calls.Profile.SaveName, new ProfileNameTO { name = "Sly Badger", silent = true });
        Assert.Equal(price, player.Call(Calls.Profile.SaveName, new ProfileNameTO { name = "Ann", silent = true }).renamePrice);
    }

    /// <param name="name">Another player's name.</param>
    [Theory]
    [InlineData("Fox", "FOX")]
    [InlineData("Max", "\u041c\u0430\u0445")] // in Cyrillic letters
    [InlineData("Paul", "PauI")]
    [InlineData("Ivan", "lvan")]
    [InlineData("Max", "Ma\u3128")] // with a Chinese character
    [InlineData("O'Neil", "O\u2019Neil")]
    [InlineData("Admiral", "Adm\u0131ral")]
    [InlineData("Bernd", "Bemd")]
    [InlineData("Neil", "Nell", true)]
    [InlineData("Renée", "Renee", true)]
    [InlineData("Fox", "Admin")] // reserved names
    [InlineData("Fox", "- SERVER 1 -")]
    [InlineData("Fox", "M0derat0r")]
    [InlineData("Fox", "ADMIN")]
    [InlineData("Fox", "Adm\u4E28n")]
    [InlineData("Fox", "Servus", true)]
    public void TwoPeopleNeverHaveNamesThatLookTheSame(string name, string other, bool isFree = false)
    {
        Save(name);
        var newcomer = new Player(simulation.player.server);
        Assert.Equal(isFree ? null : ErrorCode.ALREADY_HAVE, newcomer.Ask(Calls.Profile.SaveName, new ProfileNameTO { name = other }));
    }

    [Fact]
    public void AGivenUpNameWaitsSomeWeeksForItsOwner()
    {
        Save("Fox");
        Save("Wolf");
        var other = new Player(simulation.player.server);
        Assert.Equal(ErrorCode.ALREADY_HAVE, other.Fail(Calls.Profile.SaveName, new ProfileNameTO { name = "Fox" }));
        Save("Fox");
        Save("Wolf");
        simulation.PassDays(27);
        Assert.Equal(ErrorCode.ALREADY_HAVE, other.Fail(Calls.Profile.SaveName, new ProfileNameTO { name = "Fox" }));
        simulation.PassDays(10);
        Assert.Equal("Fox", other.Call(Calls.Profile.SaveName, new ProfileNameTO { name = "Fox" }).name);
    }

    /// <summary>These players were saved when names were compared by their letters, not by their looks.</summary>
    [Fact]
    public async Task ExistingNamesThatLookTheSameAreKept()
    {
        var server = simulation.player.server;
        string[] names = ["Max", "\u041c\u0430\u0445", "Paul"], secrets = [.. names.Select(_ => Guid.NewGuid().ToString())];
        foreach (var (name, secret) in names.Zip(secrets))
            await server.players.Change(new Player(server, secret).id, null, person =>
            {
                person.name = name;
                person.keys.Add("name/" + name.ToLowerInvariant());
                return Task.FromResult("");
            });
        // even if Paul is offline
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Ask(Calls.Profile.SaveName, new ProfileNameTO { name = "PauI" }));

        var people = secrets.Select(secret => new Player(server, secret)).ToArray();
        Assert.Equal(names, people.Select(player => player.Call(Calls.Profile.Get, new ProfileRequestTO()).name));
        Assert.Equal(people.Select(player => player.id), names.Select(name => server.players.Find(Key.OfName(name)).GetBlocking() ?? 0));
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Ask(Calls.Profile.SaveName, new ProfileNameTO { name = "MAX." }));
        foreach (var player in people) player.Call(Calls.Profile.SaveName, new ProfileNameTO { name = $"Fox {player.id}" });
    }

    [Fact]
    public async Task SimultaneousRequestsForANameGiveItToOnePlayer()
    {
        using var folder = new TestFolder();
        using var server = new GameServer(TestStore.Open(folder), records: SeededMatch.records);
        var players = Enumerable.Range(0, 20).Select(_ => new Player(server)).ToArray();
        var request = JSON.Serialize(new RequestData<ModelTO>(new ProfileNameTO { name = "Fox" }));
        var answers = await Task.WhenAll(players.Select(player => server.calls.Answer(new(Calls.Profile.SaveName.path, player.token), request)));
        var errors = answers.Select(answer => JSON.Deserialize<ResponseData<ModelTO>>(answer)!.error).ToArray();
        Assert.Single(errors, error => error == null);
        Assert.All(errors, error => Assert.True(error is null or { code: ErrorCode.ALREADY_HAVE }));
    }

    private ProfileNameResponseTO Save(string name) => simulation.player.Call(Calls.Profile.SaveName, new ProfileNameTO { name = name });
}
