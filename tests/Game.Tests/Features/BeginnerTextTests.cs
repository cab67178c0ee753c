using Game.Tests.Online;
using Server.People;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Summary;
using VL2.Heroes;
using VL2.Library;
using VL2.Matches;
using VL2.Menu;
using VL2.People;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Trophies;
using VL2.UI;
using VL2.User;

namespace Game.Tests.Features;

/// <summary>No page speaks of what the player can't find anywhere yet, not even in a tip.</summary>
public sealed class BeginnerTextTests : NewcomerTest
{
    private const int Marshal = 1, Judge = 8, Gold = 40;

    /// <summary>The words by which players know each feature.</summary>
    private static readonly (FeatureId feature, string words)[] terms =
    [
        (FeatureId.Quests, "quests?"), (FeatureId.PlayerLevel, "player level"), (FeatureId.Knowledge, "runes?|knowledge"),
        (FeatureId.Shop, "gems?|market"), (FeatureId.Season, "seasons?|pass"), (FeatureId.HeroLeagues, "leagues?|ratings?"),
        (FeatureId.Events, "feasts?|deeds?|gingerbread|quests of the week"), (FeatureId.Gear, "backpack|artifacts?"), (FeatureId.Forge, "smiths?"),
    ];

    [Theory]
    [InlineData(12, "join", "Joins you later")]
    [InlineData(12, "details", "Judge joins you later.")]
    [InlineData(12, "emotions", "Still to come")]
    [InlineData(12, "looks", "There will be a way later")]
    [InlineData(12, "opponent", "Ben")]
    [InlineData(12, "profile", "Battles")]
    [InlineData(12, "friend", "Ann")]
    [InlineData(12, "trophies", "Bring five friends")]
    [InlineData(12, "keys", "First card")]
    [InlineData(12, "gold", "It pays for new levels")]
    [InlineData(12, "home", "Goose Green")]
    [InlineData(16, "home", "Quests")]
    [InlineData(16, "quests", "Gifts for you")]
    [InlineData(16, "modes", "Surprise me")]
    [InlineData(16, "level", "Gold")]
    [InlineData(22, "home", "Market")]
    [InlineData(22, "looks", "There will be a way later")]
    [InlineData(22, "uniforms", "There will be a way later")]
    [InlineData(24, "card", "Found in chests, but later")]
    public void PagesDontMentionFeaturesThatOpenLater(int battles, string page, string text)
    {
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = battles, wins = battles });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Open(page);
        driver.Settle();
        var parts = WindowSystem.root.FindAllInChildren<WindowObject>().Where(part => part.isActiveInTree);
        var all = driver.Dump() + string.Join('\n', parts.Select(Explain));
        Assert.Contains(text, all);
        foreach (var (feature, words) in terms)
            if (battles < CountBattlesUntil(feature)) Assert.DoesNotMatch($@"(?i)\b({words})\b", all);
    }

    private static string Explain(WindowObject part)
        => part.purpose?.Invoke() is var (name, use) ? $"{Localization.Get(name)}: {Localization.Get(use)}" : Localization.Get(part.meaning);

    private void Open(string page)
    {
        switch (page)
        {
            case "join":
                WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, Judge));
                break;
            case "details":
                WindowSystem.Show<CraftScreen>(screen => screen.OnParametersPass(pictures, Judge));
                break;
            case "emotions":
                WindowSystem.Show<EmotionsScreen>(screen => screen.OnParametersPass(pictures, Marshal));
                break;
            case "looks":
                WindowSystem.Show<SkinsChooserScreen>(screen => screen.OnParametersPass(pictures, Marshal, SkinsType.Heroes));
                driver.Settle();
                driver.Click("The Scoutmaster");
                break;
            case "uniforms":
                WindowSystem.Show<SkinsChooserScreen>(screen => screen.OnParametersPass(pictures, Marshal, SkinsType.Units));
                driver.Settle();
                driver.Click("The Carousel Cavalry");
                break;
            case "card":
                WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, Marshal, slot: 2));
                driver.Settle();
                driver.Click("Smoke");
                break;
            case "friend":
                var ann = server.Befriend(player.serverUserId);
                server.Change(ann, person => (person.name, person.experience, person.season.bestRating) = ("Ann", 50_000, 2000));
                ProfilePopupScreen.Open(ann);
                break;
            case "trophies":
                ThingsScreen.Open(player, ProfileThings.all[^1]);
                break;
            case "keys":
                WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(SettingsScreen.KeysTab));
                break;
            case "gold":
                LibraryLinks.Open(Gold);
                break;
            case "home" or "quests":
                var home = WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!;
                if (page == "quests") home.Open(HomeScreen.Quests);
                break;
            case "modes":
                WindowSystem.Show<SelectBattleRegimeScreen>(screen => screen.OnParametersPass(new(clientId: 1), _ => { }));
                break;
            case "level":
                WindowSystem.Show<NewLevelScreen>(screen
                    => screen.OnParametersPass(1, 2, [new(Currency.Gold, 100), new(Currency.Gems, 2), new(Currency.Runes, 10)], newHero: null));
                break;
            case "profile":
                ProfilePopupScreen.Open(player.serverUserId);
                break;
            case "opponent":
                var opponent = new PlayedMatch.Player
                {
                    name = "Ben", heroClientId = Judge, playerInfo = new() { color = RaceInfo.PlayerColor.Player2 }, gear = [new(1, 0, 0)],
                };
                var match = new PlayedMatch { mapId = 1, players = [opponent] };
                WindowSystem.Show<CompletedMatchPlayerInfoPopupScreen>(card => card.OnParametersPass(match, opponent));
                break;
        }
    }
}
