using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.Managers;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Armies meet, and the player casts one skill where it hits most of those for whom it is. After a while he does so again.</summary>
internal sealed class SkillScene(GameplayComponent gameplay, SkillData skill) : Node
{
    private const float FirstCast = 7, UntilHeight = 1.4f, Pause = 14;
    private const float Closeness = 1.9f;

    /// <summary>Two buildings on the same bank.</summary>
    private const int Own = 5, Foreign = 1;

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
        var (points, players) = (battle.gameplay.points, battle.players.players);
        for (var i = 0; i < points.Count; i++) points[i].SetOwner(players[i == Own ? 0 : 1]);
        battle.units.Go(points[Own], points[Foreign], 40);
        battle.units.Go(points[Foreign], points[Own], 40);
    }

    private void Cast()
    {
        var filter = skill.items.First(item => item.isSpendsEnergy).filter!;
        var places = battle.gameplay.points.Select(point => point.position).ToList();
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units) places.Add(unit.position);
        place = places.MaxBy(at => filter.GetObjects(new(gameplay.actor!, skill, at))?.Count ?? 0);
        battle.skills.StartSkillForPlayer(gameplay.actor!, place.Value, skill, checkCooldown: false);
    }
}
