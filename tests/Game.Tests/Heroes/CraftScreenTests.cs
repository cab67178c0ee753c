using Game.Tests.Online;
using Stage.Windows;
using VL2.Database;
using VL2.Heroes;
using VL2.Matches;
using VL2.ServerApi;

namespace Game.Tests.Heroes;

/// <summary>Tests for the page with all details of a hero.</summary>
public sealed class CraftScreenTests : NewcomerTest
{
    private const int Marshal = 1, Judge = 8, ShortBreaks = 24, LastStand = 29;

    [Fact]
    public void TrialBattleWithLockedHeroReturnsToHeroPage()
    {
        Open(Judge);
        driver.Click("Try in battle");
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>() is { state: WindowState.Shown });
        var players = WindowSystem.Find<GameplayScreen>()!.gameplay.battle.players;
        Assert.Equal((Judge, 2), (players.firstLocalPlayer!.heroInfo!.clientId, players.players.Length));
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        driver.Settle();
        Assert.IsType<CraftScreen>(WindowSystem.Current);
    }

    [Fact]
    public void TalentDescriptionIncludesSkillTreeUpgrades()
    {
        Open(Marshal);
        driver.Click("Stand Fast");
        driver.Settle();
        var before = driver.Dump();
        Assert.DoesNotContain("Last Stand", before);
        server.Change(player.serverUserId, person => person.heroes.Find(hero => hero.clientId == Marshal)!.learned[LastStand] = 1);
        player.Refresh(ProfileRequestMask.Heroes);
        driver.Run(1);
        Assert.Contains("Better thanks to: Last Stand", driver.Dump());
        Assert.Single(before.Split('\n').Except(driver.Dump().Split('\n'))); // only its description changes
    }

    [Fact]
    public void CardDescriptionIncludesArtifactInBag()
    {
        var forged = new ForgedArtifact { clientId = ForgedArtifact.FirstNumber, slotType = ArtifactSlotType.Weapon, card = 1, factor = 0.9f };
        server.Change(player.serverUserId, person => (person.forged, person.FindHero(Marshal)!.gear) = ([forged], [new(forged.clientId, 0, 0)]));
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Open(Marshal);
        Assert.Contains("In this hero's bag: Forced March is ready again", driver.Dump());
    }

    /// <summary>The page of a hero shows the cooldown of talents in matches.</summary>
    [Fact]
    public void TalentsShowReducedCooldowns()
    {
        Open(Marshal);
        driver.Click("Stand Fast");
        driver.Settle();
        Assert.Contains("\"60\u00a0s\"", driver.Dump());
        server.Change(player.serverUserId, person => person.heroes.Find(hero => hero.clientId == Marshal)!.learned[ShortBreaks] = 3);
        player.Refresh(ProfileRequestMask.Heroes);
        driver.Run(1);
        Assert.Contains("\"53.1\u00a0s\"", driver.Dump());
        server.Change(player.serverUserId, person => person.tree.levels[(int)PassiveSkill.Skill_Cooldown] = 5);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.Contains("\"48.3\u00a0s\"", driver.Dump());
    }

    private void Open(int hero)
    {
        WindowSystem.Show<CraftScreen>(screen => screen.OnParametersPass(pictures, hero));
        driver.Settle();
    }
}
