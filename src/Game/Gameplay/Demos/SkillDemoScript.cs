using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Views;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;
using static VL2.Gameplay.Modules.PlayersModule;

namespace VL2.Gameplay;

/// <summary>Controls a match that shows what a skill can do. The skill is cast where it affects the most targets.</summary>
public sealed class SkillDemoScript(Battle battle, SlotSkillInfo card) : IDemoScript
{
    /// <summary>The second at which the skill has taken effect.</summary>
    public const float Moment = 4.5f;

    /// <summary>The seconds from the cast to <see cref="Moment"/> for a skill without a delay: on units, and on buildings.</summary>
    private const float ForUnits = 0.95f, ForPoints = 2.2f;

    /// <summary>Seconds between the end of the <see cref="prelude"/> and the cast.</summary>
    private const float Approach = 0.8f;

    /// <summary>Seconds after the cast at which further armies set out.</summary>
    private const float Pause = 0.5f;

    /// <summary>A small map without towers, which is created quickly.</summary>
    private const string Map = "maps/valley/goose-green";

    /// <summary>The indexes of two neighbouring buildings on the map.</summary>
    private const int Own = 0, Foreign = 1;
    private const int Army = 50, Garrison = 30;

    /// <summary>The morale of the enemy in stars, which some skills reduce.</summary>
    private const int Morale = 3;

    /// <summary>The energy of the caster: more than any skill costs.</summary>
    private const int Energy = 1000;

    /// <summary>Skills that are shown while enemies attack the caster's building.</summary>
    private static readonly SkillType[] forDefence
        = [SkillType.EvilSouls, SkillType.Invulnerability, SkillType.GrimHarvest, SkillType.ChargeTowers, SkillType.CastTower, SkillType.Magnet,
            SkillType.SpiritedAway, SkillType.Wind, SkillType.IncreaseSpeedArea];

    private readonly SkillData skill = card.GetSkillData(heroSkinIndex: 0)!;
    private readonly Player caster = battle.players.players[0], enemy = battle.players.players[1];
    private readonly PointInfo own = battle.gameplay.points[Own], foreign = battle.gameplay.points[Foreign];

    /// <summary>The position where the skill was cast; null before the cast.</summary>
    public Vector2? place { get; private set; }

    public Vector2 middle => (own.position + foreign.position) / 2;

    public SoundId sound => skill.sfxOnUse;

    public float prelude => MathF.Max(0, castTime - Approach);

    /// <summary>The second at which the skill is cast. Skills with a delayed effect are cast earlier.</summary>
    private float castTime
        => MathF.Max(0,
            Moment - (isForPoints ? ForPoints : ForUnits)
            - skill.items.Max(item => item.modificators.Max(effect => effect.additionalActivationDelay)));

    private SkillFilterBase filter => skill.items.First(item => item.isSpendsEnergy).filter!;

    private bool isForPoints => filter is SkillPointsFilterBase;

    /// <summary>Whether the skill is shown while enemies attack the caster's building.</summary>
    private bool isForAttackers => forDefence.Contains(skill.botSkill)
        || (skill.affectType == AffectType.Negative && filter is SkillPointsFilterBase { ownerFilter: PlayersFilter.Me });

    /// <summary>Creates a match in which skills are shown. Its first player is the caster.</summary>
    public static BattleSetup CreateMatch()
    {
        var map = DataAsset.Instantiate(DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == Map)!);
        var usual = map.players![0].player;
        var own = SideColors.own ?? usual;
        map.players = Array.ConvertAll(map.players, seat => seat with { player = seat.player == own ? usual : seat.player });
        map.players[0].player = own;
        return DemoMatch.Create(map);
    }

    public void Begin()
    {
        place = null;
        battle.skills.AddCustomSkill(caster, skill, card, slotIndex: 0);
        own.SetOwner(caster);
        foreign.SetOwner(enemy);
        enemy.morale.SetMoraleLevel(Morale, GenericMoraleChangeSource.Generic);
        foreach (var point in new[] { own, foreign })
            if (filter is SkillPointsFilterBase { typeFilter: var types } && (types & point.type) == 0) Rebuild(point, types);
        if (isForPoints) foreign.garrison.value = Garrison;
        if (!isForPoints || isForAttackers) own.garrison.Add(Army); // if the building fell, the player would be defeated, which ends the skill
        if (isForAttackers) Send(foreign, own);
        if (isForPoints) return;
        var isHelpful = skill.affectType == AffectType.Positive;
        if (isHelpful) Send(own, foreign);
        // the skill needs an enemy army
        if (!isHelpful || filter is SkillPlayersFilter || skill.botSkill == SkillType.ChargeUnits) Send(foreign, own);
    }

    /// <returns>Whether the skill was cast between <paramref name="from"/> and <paramref name="to"/>.</returns>
    public bool Advance(float from, float to)
    {
        if (IsDue(castTime + Pause)) SendReinforcements();
        if (!IsDue(castTime)) return false;
        Cast();
        return true;

        bool IsDue(float moment) => from <= moment && to > moment;
    }

    /// <summary>Converts a building, for a skill that needs another kind.</summary>
    private static void Rebuild(PointInfo point, PointInfo.Type types)
    {
        foreach (var type in new[] { PointInfo.Type.Tower, PointInfo.Type.Smithy })
            if ((types & type) != 0) point.baseModule.SetBuildingInfo(point.owner.buildings.Find(type, 1));
    }

    private void Cast()
    {
        List<Vector2> positions = isForAttackers ? [own.position, foreign.position] : [foreign.position, own.position];
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units) positions.Add(unit.position);
        if (filter is SkillPlayersFilter) positions.Remove(foreign.position);
        place = positions.MaxBy(at => filter.GetObjects(new(caster, skill, at))?.Count ?? 0);
        if (battle.skills.FindItemBySlotIndex(caster, 0)!.isPointless) LetEnemyCast();
        caster.energy.AddEnergy(Energy);
        battle.skills.StartSkillForPlayer(caster, place.Value, skill, checkCooldown: false);
    }

    /// <summary>Lets the enemy cast a skill that the caster can steal.</summary>
    private void LetEnemyCast()
    {
        enemy.energy.AddEnergy(Energy);
        battle.skills.FindItemBySlotIndex(enemy, 0)?.ActivateElement(0, foreign.position, isActivatedByPlayer: true, force: false,
            checkCooldown: false);
    }

    /// <summary>Sends further armies after a cast on a building, because some effects are only visible on marching armies.</summary>
    private void SendReinforcements()
    {
        if (!isForPoints) return;
        if (skill.botSkill == SkillType.KillLeavingUnits) Send(foreign, own);
        if (foreign.owner != caster && foreign.Obeys(caster))
        {
            foreign.garrison.Add(Army);
            foreign.garrison.Go(own, caster.CountToSend(foreign, 1), sender: caster);
        }
        if (own.position != place || own.owner != caster) return;
        if (!isForAttackers) foreign.SetOwner(caster);
        if (!isForAttackers || own.modificators.Any(effect => effect.isWaitingForOrder)) Send(own, foreign);
    }

    private static void Send(PointInfo from, PointInfo to)
    {
        from.garrison.Add(Army);
        from.garrison.Go(to, Army);
    }
}
