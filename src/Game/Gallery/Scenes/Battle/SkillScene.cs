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
    private const int Army = 50;

    private static readonly Vector2 lift = new(0, 40);

    private readonly VL2.Gameplay.Battle battle = gameplay.battle;
    private readonly SkillFilterBase filter = skill.items.First(item => item.isSpendsEnergy).filter!;
    private Vector2? place;
    private float time;

    private bool isForPoints => filter is SkillPointsFilterBase;

    [GalleryScenes(moment = Moment)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from file in Directory.EnumerateFiles(ContentFolder.Of("data/skills"), "*.json")
           let skill = Path.GetFileNameWithoutExtension(file)
           select ($"skill/{skill}", (Func<Pictures, Node>)(pictures => Open(pictures, $"skills/{skill}")));

    /// <summary>Without a window around it nothing lies over the land.</summary>
    private static SkillScene Open(Pictures pictures, string card)
    {
        DatabaseManager.LoadIfNeeded();
        var header = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(found => found.name == card)!;
        var gameplay = new GameplayComponent(pictures, AimScenes.Prepare(header.clientId));
        gameplay.battle.Start();
        return new(gameplay, header.skill!.skillDescription!.skillResource!);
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
        var cast = Moment - (isForPoints ? ForPoints : ForUnits);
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
        if (isForPoints) return;
        own.garrison.Add(Army); // should it fall, the skill would end with its player
        if (skill.affectType == VL2.Gameplay.Modules.AI.AISkillAssistant.AffectType.Positive) Send(own, foreign);
        else Send(foreign, own);
    }

    private void Cast()
    {
        List<Vector2> places = [battle.gameplay.points[Foreign].position, battle.gameplay.points[Own].position];
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units) places.Add(unit.position);
        place = places.MaxBy(at => filter.GetObjects(new(gameplay.actor!, skill, at))?.Count ?? 0);
        gameplay.actor!.SetEnergyLevel(1000);
        battle.skills.StartSkillForPlayer(gameplay.actor!, place.Value, skill, checkCooldown: false);
    }

    /// <summary>To another building of his own, since some armies go nowhere else.</summary>
    private void SendOn()
    {
        var (own, other) = (battle.gameplay.points[Own], battle.gameplay.points[Foreign]);
        if (!isForPoints || own.position != place) return;
        other.SetOwner(own.owner);
        Send(own, other);
    }

    private void Send(PointInfo from, PointInfo to)
    {
        from.garrison.Add(Army);
        from.garrison.Go(to, Army);
    }
}
