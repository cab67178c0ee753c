using Stage.Input;
using Stage.Scene;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using static VL2.Gameplay.Modules.PlayersModule;

namespace Gameplay.Tests;

public class AllyTests
{
    private readonly PlayedMatch match = new("battle/allies");

    private Player ally => match.battle.players.GetAlly(match.me);

    [Fact]
    public void GivingBuildingAwayNeedsLongPress()
    {
        match.Click(0, button: 1);
        match.driver.Settle();
        match.driver.Click("Give away");
        match.driver.Run(1);
        Assert.False(match.points[0].upgradeData.upgrading);

        match.driver.Send(new(InputKind.KeyDown) { key = Key.T });
        match.driver.Run(2.1f);
        match.driver.Send(new(InputKind.KeyUp) { key = Key.T });
        Assert.True(match.points[0].upgradeData.upgrading);
        match.driver.Run(6);
        Assert.Same(ally, match.points[0].owner);
        Assert.Same(match.me, match.points[1].owner);
    }

    [Fact]
    public void BuildingCantBeGivenToSurrenderedAlly()
    {
        match.Click(0, button: 1);
        match.driver.Settle();
        Assert.Contains("\"Give away\"", match.driver.Dump());
        ally.Surrender();
        match.driver.Settle();
        Assert.DoesNotContain("\"Give away\"", match.driver.Dump());
    }

    /// <summary>An empty tower still shoots for both allies.</summary>
    [Fact]
    public void AnEmptyTowerKeepsItsOwnerInTheMatch()
    {
        match.battle.units.ChangeOwner(match.me, ally);
        foreach (var point in match.points.FindAll(point => point.owner == match.me)[1..]) point.SetOwner(ally);
        var last = match.points.Find(point => point.owner == match.me)!;
        last.baseModule.SetBuildingInfo(match.me.buildings.Find(PointInfo.Type.Tower, 1));
        last.garrison.value = 0;
        match.driver.Run(0.5f);
        Assert.False(match.me.army.hasAnyUnits);
        Assert.DoesNotContain("You have lost everything", match.driver.Dump());
        last.SetOwner(ally);
        match.driver.Run(0.5f);
        Assert.Contains("You have lost everything", match.driver.Dump());
    }

    /// <summary>The first card drags a cloud over enemies, and the second one is only for the player's own soldiers.</summary>
    [Fact]
    public void OnlySkillsOnOwnUnitsAreUselessWithoutArmy()
    {
        var skills = match.battle.skills;
        Assert.Equal([], FindUseless());
        foreach (var point in match.points.FindAll(point => point.owner == match.me)) point.SetOwner(ally);
        match.battle.units.ChangeOwner(match.me, ally);
        match.driver.Run(0.5f);
        Assert.Equal(PlayersFilter.Me, Assert.Single(FindUseless().Distinct()));

        PlayersFilter[] FindUseless() => [.. Enumerable.Range(0, 4).Select(slot => skills.FindItemBySlotIndex(match.me, slot)).OfType<SkillItem>()
            .Where(skill => SkillCasting.FindObstacle(skill)?.reason == "Skill|NothingLeft")
            .Select(skill => ((SkillRangeFilterBase)skill.skillData.items[0].filter!).ownerFilter)];
    }

    /// <summary>A skill's warnings about attackers are shown to both allies.</summary>
    [Fact]
    public void RallySkillShowsAlarmAboveAllysBuilding()
    {
        var enemy = match.battle.players.players.First(player => !match.battle.players.InAlliance(player, match.me));
        var (from, to) = (match.points.Find(point => point.owner == enemy)!, match.points.Find(point => point.owner == ally)!);
        match.battle.units.Go(from, to, 5);
        match.driver.Run(0.5f);
        Assert.False(match.gameplay.points[to.index].hud.isAlarmed);
        match.Cast(ally, "rally", to.position);
        match.driver.Run(0.5f);
        Assert.True(match.gameplay.points[to.index].hud.isAlarmed);
    }

    /// <summary>An ally is never suggested as a target, even if everyone else is too strong.</summary>
    [Fact]
    public void AlliesAreNeverSuggestedAsTargets()
    {
        match.points[0].garrison.value = 60;
        foreach (var point in match.points.FindAll(point => point.owner != match.me)) point.garrison.value = point.owner == ally ? 1 : 500;
        Assert.Null(SuggestedAttack.Find(match.me, share: 1));
    }

    [Fact]
    public void BuildingsOfAllyShowHeartSign()
    {
        Assert.Equal(match.points.FindAll(point => point.owner == ally).Count, CountHearts());
        match.points[0].SetOwner(ally);
        match.driver.Run(1);
        Assert.Equal(match.points.FindAll(point => point.owner == ally).Count, CountHearts());

        int CountHearts() => match.gameplay.FindAllInChildren<Sprite>().Count(sprite => sprite.isActiveInTree && sprite.picture?.id == "sign/friend");
    }
}
