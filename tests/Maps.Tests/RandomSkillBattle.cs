using KX;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace Maps.Tests;

/// <summary>
/// Casts a skill again and again while armies march, buildings are upgraded and an enemy also casts skills, all at random. Between these times there
/// are pauses, for skills that need time or quiet.
/// </summary>
internal sealed class RandomSkillBattle : SkillBattle
{
    /// <summary>Durations in ticks.</summary>
    private const int Season = 180, Round = 60, Pause = 20;

    private readonly SkillData skill;
    private readonly System.Random chance;
    private readonly SkillItem[] others;

    /// <param name="number">Each number gives a different battle. With even numbers, the caster owns most buildings.</param>
    public RandomSkillBattle(SkillData skill, int number)
    {
        (this.skill, chance) = (skill, new(number));
        foreach (var place in battle.map.points.list) place.position *= 0.6f; // some skills affect several buildings that are close to each other
        battle.map.environment.grass = [[new(-300, -60), new(300, -60), new(300, 60), new(-300, 60)]];
        battle.Load();
        battle.skills.AddCustomSkill(caster, skill, slotIndex: 0); // some skills have an effect from the start of the match
        others = [GiveEnemy("skills/right-of-way", slot: 0), GiveEnemy("skills/chains", SkillsModule.TalentSlot)];
        battle.Start();
        var (most, few) = number % 2 == 0 ? (caster, enemy) : (enemy, caster);
        foreach (var point in points)
        {
            point.SetOwner(chance.Next(7) == 0 ? battle.players.neutral : chance.Next(8) == 0 ? few : most);
            var type = number % 4 > 1 || chance.Next(2) == 0 ? PointInfo.Type.Tower : PointInfo.Type.House;
            point.baseModule.SetBuildingInfo(point.owner.buildings.Find(type, level: 1 + chance.Next(3)));
        }
        points[0].SetOwner(caster);
        points[^1].SetOwner(enemy);
    }

    private Player caster => battle.players.players[0];

    private Player enemy => battle.players.players[1];

    private IReadOnlyList<PointInfo> points => battle.gameplay.points;

    protected override void Act(int tick)
    {
        if (tick / Season % 2 == 1) return;
        if (tick % Round == 0) GiveOrders();
        if (tick % Pause == Pause - 1) battle.skills.StartSkillForPlayer(caster, ChoosePlace(), skill, checkCooldown: false);
    }

    private SkillItem GiveEnemy(string name, int slot)
    {
        var card = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(card => card.name == name)!.skill!;
        return battle.skills.AddCustomSkill(enemy, card.GetSkillData(SlotSkillInfo.NoSkin)!, slotIndex: slot);
    }

    private PointInfo ChoosePoint() => points[chance.Next(points.Count)];

    /// <summary>Sends many units to the same building, and those in it to another one.</summary>
    private void GiveOrders()
    {
        others[chance.Next(2)].ActivateElement(0, ChoosePoint().position, isActivatedByPlayer: true, force: true, checkCooldown: false);
        var (goal, next, site) = (ChoosePoint(), ChoosePoint(), ChoosePoint());
        foreach (var point in points)
        {
            point.garrison.Add(25);
            if (chance.Next(2) == 0) point.garrison.Go(point == goal ? next : goal, 40);
        }
        site.upgrade.UpgradeTo(site.owner.buildings.GetBuildingInfo(site.type, site.level + 1), site.owner);
    }

    /// <summary>A building, the middle between two buildings, or the place with the most friendly or enemy units on their way.</summary>
    private Vector2 ChoosePlace()
    {
        var (place, other) = (ChoosePoint().position, ChoosePoint().position);
        return chance.Next(4) switch
        {
            0 => place,
            1 => (place + other) / 2,
            2 => FindMostUnits(PlayersModule.PlayersFilter.Me) ?? place,
            _ => FindMostUnits(PlayersModule.PlayersFilter.Enemies) ?? place,
        };
    }

    private Vector2? FindMostUnits(PlayersModule.PlayersFilter owners)
    {
        var near = new SkillUnitsFilter { inRange = 140, ownerFilter = owners };
        var everywhere = new SkillUnitsFilter { ownerFilter = owners }.GetObjects(new(caster, null, default))!;
        return everywhere.MaxBy(unit => near.GetObjects(new(caster, null, unit.position))!.Count)?.position;
    }
}
