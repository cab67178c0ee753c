using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;
using static VL2.Gameplay.Modules.PlayersModule;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>
/// The player casts one skill again and again, where it hits most of those for whom it is: an army on its way, or a building, out of
/// which an army then marches if it is his own.
/// </summary>
internal sealed class SkillScene(GameplayComponent gameplay, SkillData skill) : Node
{
    private const float Moment = 4.5f, Pause = 14;

    /// <summary>So long before the moment of the picture it is cast on units, and on buildings.</summary>
    private const float ForUnits = 0.95f, ForPoints = 2.2f;
    private const float Closeness = 1.9f;

    /// <summary>Two buildings far from all towers.</summary>
    private const int Own = 0, Foreign = 2;
    private const int Army = 50, Garrison = 30;

    private static readonly Vector2 lift = new(0, 40);

    /// <summary>These show what they can do only when enemies come.</summary>
    private static readonly SkillType[] forDefence
        = [SkillType.EvilSouls, SkillType.Invulnerability, SkillType.GrimHarvest, SkillType.ChargeTowers, SkillType.CastTower, SkillType.Magnet];

    private readonly VL2.Gameplay.Battle battle = gameplay.battle;
    private readonly SkillFilterBase filter = skill.items.First(item => item.isSpendsEnergy).filter!;
    private readonly float delay = skill.items.Max(item => item.modificators.Max(effect => effect.additionalActivationDelay));
    private Vector2? place;
    private float time;

    private bool isForPoints => filter is SkillPointsFilterBase;

    /// <summary>A building of his own hits those who come to it, or stands up to them.</summary>
    private bool isForAttackers => forDefence.Contains(skill.botSkill)
        || (skill.affectType == AffectType.Negative && filter is SkillPointsFilterBase { ownerFilter: PlayersFilter.Me });

    [GalleryScenes(moment = Moment)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from folder in new[] { "skills", "talents" }
           from file in Directory.EnumerateFiles(ContentFolder.Of($"data/{folder}"), "*.json", SearchOption.AllDirectories)
           let name = Path.GetFileNameWithoutExtension(file)
           select ($"skill/{name}", (Func<Pictures, Node>)(pictures => folder == "skills" ? OpenCard(pictures, name) : OpenTalent(pictures, name)));

    private static SkillScene OpenCard(Pictures pictures, string name)
    {
        DatabaseManager.LoadIfNeeded();
        var card = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(found => Path.GetFileName(found.name) == name)!;
        return Open(pictures, AimScenes.Prepare(card.clientId), card.skill!);
    }

    /// <summary>By the hero who has it.</summary>
    private static SkillScene OpenTalent(Pictures pictures, string name)
    {
        DatabaseManager.LoadIfNeeded();
        var talent = DatabaseManager.GetFilteredFirst<HeroTalentSkillHeader>(found => Path.GetFileName(found.name) == name)!;
        var setup = AimScenes.Prepare();
        var hero = setup.matchingResult.connectedPlayers.First(player => !player.isBot).user.hero;
        hero.clientId = DatabaseManager.GetFilteredFirst<HeroInfo>(found => found.talentSkills?.Any(own => own.skill == talent) == true)!.clientId;
        hero.talent = new(talent.clientId, level: 1);
        return Open(pictures, setup, talent.skill!);
    }

    /// <summary>Without a window around it nothing lies over the land.</summary>
    private static SkillScene Open(Pictures pictures, BattleSetup setup, SlotSkillInfo card)
    {
        var gameplay = new GameplayComponent(pictures, setup);
        gameplay.battle.Start();
        return new(gameplay, card.skillDescription!.skillResource!);
    }

    protected override void OnCreated()
    {
        Add(gameplay);
        gameplay.Arrange(new(0, 0, parent!.size.x, parent.size.y));
    }

    protected override void OnDestroyed() => battle.Unload();

    protected override void Update(float elapsed)
    {
        if (battle.status != VL2.Gameplay.Battle.Status.Started) return;
        var cast = Moment - (isForPoints ? ForPoints : ForUnits) - delay;
        if (IsDue(0, elapsed)) Prepare();
        if (IsDue(cast, elapsed)) Cast();
        if (IsDue(cast + 0.5f, elapsed)) SendOn();
        time += elapsed;
    }

    /// <summary>The view comes near.</summary>
    protected override void LateUpdate(float elapsed)
    {
        gameplay.size = parent!.size;
        var camera = gameplay.camera;
        (camera.closeness, camera.shift) = (Closeness, Vector2.zero);
        camera.Fit(parent.size);
        if (place is { } seen) camera.center = seen + lift;
    }

    private bool IsDue(float moment, float elapsed) => time % Pause <= moment && time % Pause + elapsed > moment;

    private void Prepare()
    {
        var (own, foreign) = (battle.gameplay.points[Own], battle.gameplay.points[Foreign]);
        own.SetOwner(gameplay.actor!);
        foreign.SetOwner(battle.players.players[1]);
        foreach (var point in new[] { own, foreign })
            if (filter is SkillPointsFilterBase { typeFilter: var types } && (types & point.type) == 0) Rebuild(point, types);
        if (isForPoints) foreign.garrison.value = Garrison;
        if (!isForPoints || isForAttackers) own.garrison.Add(Army); // should it fall, the skill would end with its player
        if (isForAttackers) Send(foreign, own);
        if (isForPoints) return;
        var isHelp = skill.affectType == AffectType.Positive;
        if (isHelp) Send(own, foreign);
        if (!isHelp || filter is SkillPlayersFilter) Send(foreign, own);
    }

    /// <summary>For a skill that needs another kind of building.</summary>
    private static void Rebuild(PointInfo point, PointInfo.Type types)
    {
        foreach (var type in new[] { PointInfo.Type.Tower, PointInfo.Type.Smithy })
            if ((types & type) != 0) point.baseModule.SetBuildingInfo(point.owner.buildings.Find(type, 1));
    }

    private void Cast()
    {
        List<Vector2> places = [battle.gameplay.points[Foreign].position, battle.gameplay.points[Own].position];
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units) places.Add(unit.position);
        if (filter is SkillPlayersFilter) places.RemoveAt(0);
        place = places.MaxBy(at => filter.GetObjects(new(gameplay.actor!, skill, at))?.Count ?? 0);
        if (battle.skills.FindItemBySlotIndex(gameplay.actor!, 0)?.isInVain == true) LetOthersCast();
        gameplay.actor!.SetEnergyLevel(1000);
        battle.skills.StartSkillForPlayer(gameplay.actor!, place.Value, skill, checkCooldown: false);
    }

    /// <summary>So that there is something to steal.</summary>
    private void LetOthersCast()
    {
        foreach (var player in battle.players.players)
        {
            player.SetEnergyLevel(1000);
            if (player != gameplay.actor) player.ActivateSkillElement(0, 0, battle.gameplay.points[Foreign].position);
        }
    }

    /// <summary>To another building of his own, since some armies go nowhere else.</summary>
    private void SendOn()
    {
        var (own, other) = (battle.gameplay.points[Own], battle.gameplay.points[Foreign]);
        if (!isForPoints) return;
        if (other.owner != gameplay.actor && other.Obeys(gameplay.actor!))
        {
            other.garrison.Add(Army);
            gameplay.actor!.MoveUnits([other], own, 1);
        }
        if (own.position != place || own.owner != gameplay.actor) return;
        if (!isForAttackers) other.SetOwner(own.owner);
        if (!isForAttackers || own.modificators.Any(effect => effect.isWaitingForOrder)) Send(own, other);
    }

    private void Send(PointInfo from, PointInfo to)
    {
        from.garrison.Add(Army);
        from.garrison.Go(to, Army);
    }
}
