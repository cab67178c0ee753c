using System.Text.RegularExpressions;
using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Summary;
using VL2.Heroes;
using VL2.Matches;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Features;

/// <summary>In the first battles, no page speaks of what the player can't find anywhere yet.</summary>
public sealed partial class BeginnerTextTests : NewcomerTest
{
    private const int Marshal = 1, Judge = 8;

    [GeneratedRegex(@"(?i)player level|\b(feast|pass|market|gems?|runes?|season|league|backpack|knowledge)s?\b")]
    private static partial Regex unknown { get; }

    [Theory]
    [InlineData("join", "Joins you later")]
    [InlineData("details", "Judge joins you later.")]
    [InlineData("emotions", "Still to come")]
    [InlineData("looks", "There will be a way later")]
    [InlineData("opponent", "Ben")]
    [InlineData("profile", "Battles")]
    public void ABeginnerReadsOnlyThatAThingComesLater(string page, string text)
    {
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = 12, wins = 12 });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Open(page);
        driver.Settle();
        Assert.Contains(text, driver.Dump());
        Assert.DoesNotMatch(unknown, driver.Dump());
    }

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
