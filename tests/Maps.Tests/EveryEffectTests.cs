using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using Network = VL2.Gameplay.Modules.Network;

namespace Maps.Tests;

public class EveryEffectTests
{
    private const int Ticks = 450;

    private static readonly Func<SkillData, IEnumerable<ulong>>[] battles
        = [Show, skill => Raid(skill, isFree: false), skill => Raid(skill, isFree: true)];

    public static TheoryData<string> skills
    {
        get
        {
            DatabaseManager.LoadIfNeeded();
            return [.. FindSkills().Select(skill => skill.name)];
        }
    }

    /// <summary>Without any of its effects a skill leads to another battle: so none comes in vain, or keeps the next one off.</summary>
    [Theory]
    [MemberData(nameof(skills))]
    public void EachEffectOfASkillDoesSomething(string name)
    {
        var skill = FindSkills().First(skill => skill.name == name).GetSkillData(SlotSkillInfo.NoSkin)!;
        Assert.Empty(skill.items[0].modificators.Where(IsInVain).Select(effect => effect.GetType().Name));

        bool IsInVain(SkillModificatorInfoBase effect, int index)
        {
            if (effect is PointsRecoverUnitsVisual) return false; // only shown while players aim
            var rest = skill.Copy();
            rest.items[0].modificators[index] = new PositionPlaceholder();
            return Array.TrueForAll(battles, play => play(skill).SequenceEqual(play(rest)));
        }
    }

    /// <summary>Cards and talents in all their forms, but no level that has the same effects as the one before.</summary>
    private static IEnumerable<SlotSkillInfo> FindSkills()
        => DatabaseManager.GetFiltered<HeroEquipSkillHeader>().SelectMany(card => card.levels!).Select(level => level.skill!)
            .Where(skill => skill.mods.Length == 0 || skill.mods.OfType<SkillNews>().Any())
            .Concat(DatabaseManager.GetFiltered<HeroTalentSkillHeader>()
                .SelectMany(talent => talent.variants.Select(form => form.skill!).Prepend(talent.skill!)));

    /// <summary>Casts a skill as players are shown what it does.</summary>
    private static IEnumerable<ulong> Show(SkillData skill)
    {
        var battle = Begin();
        var plot = new SkillPlot(battle, new() { skillDescription = new() { skillResource = skill } });
        plot.Begin();
        for (var tick = 0; tick < Ticks; tick++)
        {
            plot.Advance(tick * Network.Module.ONE_TICK_TIME, (tick + 1) * Network.Module.ONE_TICK_TIME);
            yield return Advance(battle);
        }
    }

    /// <summary>Casts a skill at a tower out of which enemies march, and on which another skill lies.</summary>
    /// <param name="isFree">Whether nobody owns the tower by now.</param>
    private static IEnumerable<ulong> Raid(SkillData skill, bool isFree)
    {
        var battle = Begin();
        var (caster, enemy, tower) = (battle.players.players[0], battle.players.players[1], battle.gameplay.points[1]);
        tower.SetOwner(enemy);
        tower.baseModule.SetBuildingInfo(enemy.buildings.Find(PointInfo.Type.Tower, 1));
        tower.garrison.Add(40);
        tower.garrison.Go(battle.gameplay.points[0], 20);
        if (isFree) tower.SetOwner(battle.players.neutral);
        var other = FindSkills().First(card => card.name.StartsWith("skills/plague", StringComparison.Ordinal)).GetSkillData(SlotSkillInfo.NoSkin)!;
        for (var tick = 0; tick < Ticks; tick++)
        {
            if (tick == 20) battle.skills.StartSkillForPlayer(caster, tower.position, other);
            if (tick == 30) battle.skills.StartSkillForPlayer(caster, tower.position, skill);
            yield return Advance(battle);
        }
    }

    private static Battle Begin()
    {
        var battle = new Battle(SkillPlot.CreateMatch());
        battle.Load();
        battle.Start();
        battle.AdvanceTick();
        return battle;
    }

    /// <summary>Plays a tick.</summary>
    /// <returns>A hash of all that skills change, and of where they lie.</returns>
    private static ulong Advance(Battle battle)
    {
        battle.AdvanceTick();
        var state = battle.currentState;
        return state.effectLinks.AddTo(state.units.AddTo(state.points.AddTo(state.players.AddTo(0))));
    }
}
