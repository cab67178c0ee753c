using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.AI;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>An army marches, and the player casts one skill where it hits most of those for whom it is. After a while he does so again.</summary>
internal sealed class SkillScene(GameplayComponent gameplay, SkillData skill) : Node
{
    private const float FirstCast = 3.6f, UntilHeight = 0.95f, Pause = 14;
    private const float Closeness = 1.9f;

    /// <summary>Two buildings far from all towers.</summary>
    private const int Own = 0, Foreign = 2;
    private const int Army = 50;

    private static readonly Vector2 lift = new(0, 40);

    private readonly VL2.Gameplay.Battle battle = gameplay.battle;
    private Vector2? place;
    private float untilMarch;
    private float untilCast = FirstCast;

    [GalleryScenes(moment = FirstCast + UntilHeight)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from file in Directory.EnumerateFiles(ContentFolder.Of("data/skills"), "*.json")
           let skill = Path.GetFileNameWithoutExtension(file)
           select ($"skill/{skill}", (Func<Pictures, Node>)(pictures => Open(pictures, $"skills/{skill}")));

    /// <summary>Without a window around it nothing lies over the land.</summary>
    private static SkillScene Open(Pictures pictures, string card)
    {
        var gameplay = new GameplayComponent(pictures, MatchScenes.Prepare());
        var skill = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(found => found.name == card)!.skill!.skillDescription!.skillResource!;
        gameplay.battle.Start();
        return new(gameplay, skill);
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
        if (IsDue(ref untilMarch, elapsed)) March();
        if (IsDue(ref untilCast, elapsed)) Cast();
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

    private static bool IsDue(ref float timer, float elapsed)
    {
        timer -= elapsed;
        if (timer > 0) return false;
        timer += Pause;
        return true;
    }

    private void March()
    {
        var (own, foreign) = (battle.gameplay.points[Own], battle.gameplay.points[Foreign]);
        foreign.SetOwner(battle.players.players[1]);
        var isFriendly = skill.affectType == AISkillAssistant.AffectType.Positive;
        var (from, to) = isFriendly ? (own, foreign) : (foreign, own);
        from.baseModule.Add(Army);
        battle.units.Go(from, to, Army);
    }

    private void Cast()
    {
        var filter = skill.items.First(item => item.isSpendsEnergy).filter!;
        List<Vector2> places = [battle.gameplay.points[Foreign].position, battle.gameplay.points[Own].position];
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units) places.Add(unit.position);
        place = places.MaxBy(at => filter.GetObjects(new(gameplay.actor!, skill, at))?.Count ?? 0);
        gameplay.actor!.SetEnergyLevel(1000);
        battle.skills.StartSkillForPlayer(gameplay.actor!, place.Value, skill, checkCooldown: false);
    }
}
