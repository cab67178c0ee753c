/*
 * Plays a single-player battle for each card, in which the first player takes over an enemy
 * building with the seizure talent and then tries to aim the card at it. Cards that can be aimed
 * are also cast, and their effect must wait until the player gives an order to move. The local
 * functions let the battle advance after each cast and order, so that the checks see the outcome.
 */
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.Managers;

namespace Maps.Tests;

public class SeizedBuildingTests
{
    /// <summary>
    /// No units leave a seized building. Cards that wait for soldiers therefore can't be aimed at it, and all others work there as usual.
    /// </summary>
    [Theory]
    [InlineData("hedge", true)]
    [InlineData("weathercock", true)]
    [InlineData("ice-wave", true)]
    [InlineData("wrong-door", true)]
    [InlineData("catapult", false)]
    [InlineData("tunnel", false)]
    [InlineData("shortcut", false)]
    [InlineData("close-ranks", false)]
    [InlineData("paper-army", false)]
    public void CardsThatNeedSoldiersCantTargetASeizedBuilding(string card, bool canBeAimed)
    {
        var battle = MapMatch.Create("maps/two-fords", new(), isMultiplayer: false);
        battle.Load();
        battle.Start();
        var (me, enemy) = (battle.players.players[0], battle.players.players[1]);
        // Found before the cast, while it still belongs to the enemy. The same object is checked
        // afterwards, so the change of owner shows in it.
        var seized = battle.gameplay.points.Find(point => point.owner == enemy)!;
        var target = battle.gameplay.points.Find(point => point.owner.info.isNeutral)!;
        Cast(Find<HeroTalentSkillHeader>("talents/seizure"));
        Assert.Equal(me, seized.owner);
        var skill = Find<HeroEquipSkillHeader>($"skills/{card}");
        // Comparing with true makes a null result count as "can't be aimed", just like a list
        // without the building.
        Assert.Equal(canBeAimed, skill.items[0].filter!.GetObjects(new(me, skill, seized.position))?.Contains(seized) == true);
        if (!canBeAimed) return;

        Cast(skill);
        Assert.True(IsWaiting());
        me.MoveUnits([seized], target, 1);
        Run(0.2f);
        Assert.False(IsWaiting());
        // The first order has ended the waiting, so this one shows that the building sends nobody
        // even without the effect.
        me.MoveUnits([seized], target, 1);
        Run(0.2f);
        foreach (var group in battle.units.groups) Assert.NotEqual(seized, group.fromPoint);

        void Cast(SkillData cast)
        {
            battle.skills.StartSkillForPlayer(me, seized.position, cast, checkCooldown: false);
            Run(0.5f);
        }

        void Run(float seconds)
        {
            // Ends with the first tick that reaches the time, so it can run slightly longer than
            // asked.
            for (var until = battle.time.GetBattleTime() + seconds; battle.time.GetBattleTime() < until;) battle.AdvanceTick();
        }

        bool IsWaiting() => seized.HasEffect(effect => effect.isWaitingForOrder);
    }

    private static SkillData Find<T>(string name) where T : HeroSkillHeader<T>
        => DatabaseManager.GetFilteredFirst<T>(card => card.name == name)!.skill!.skillDescription!.skillResource!;
}
