namespace Maps.Tests;

public class GrownTalentTests
{
    /// <summary>With enough beaten enemies, the talent also makes soldiers invulnerable. They must still get their bows.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(450, true)]
    public void FinestHourGivesBowsAlsoWhenItShieldsUnits(int kills, bool areSafe)
    {
        var battle = MapMatch.Create("maps/two-fords", new(), isMultiplayer: false, deck: "skills/rally + talents/finest-hour");
        battle.Load();
        battle.Start();
        var me = battle.players.players[0];
        me.values.kills = kills;
        me.MoveUnits([battle.gameplay.points.Find(point => point.owner == me)!], battle.gameplay.points.Find(point => point.owner != me)!, 1);
        Run(30);
        me.SetEnergyLevel(200);
        me.ActivateSkillElement(4, 0, default);
        Run(10);
        List<(bool hasBow, bool isSafe)> soldiers = [];
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units)
                if (unit.owner == me) soldiers.Add((unit.values.attackData.canAttack, unit.marks.isShielded));
        Assert.Equal((true, areSafe), Assert.Single(soldiers.Distinct()));

        void Run(int ticks)
        {
            while (ticks-- > 0) battle.AdvanceTick();
        }
    }
}
