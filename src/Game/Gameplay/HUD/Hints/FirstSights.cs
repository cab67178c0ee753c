using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Texts;
using VL2.Gameplay.Modules.Environment;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace VL2.Gameplay.HUD;

/// <summary>Says in one line what is dangerous or strange when the player meets it for the first time on this machine.</summary>
internal sealed class FirstSights(HUDScreen hud) : Node
{
    private const float ReadingTime = 8;

    /// <summary>The first looks of a match are for the land, and after each line the player can breathe.</summary>
    private const float Pause = 3;

    private readonly List<(string name, Func<bool> isSeen)> unknown = [.. FindAll(hud.gameplay).Where(sight => !PlayerPrefs.GetBool(KeyOf(sight.name), false))];
    private float wait = Pause;

    protected override void Update(float elapsed)
    {
        if (hud.gameplay.battle.status != Battle.Status.Started) return;
        wait -= elapsed;
        if (wait > 0 || hud.hints.isTelling) return; // one thing after the other
        var index = unknown.FindIndex(sight => sight.isSeen());
        if (index < 0) return;
        var name = unknown[index].name;
        unknown.RemoveAt(index);
        PlayerPrefs.SetBool(KeyOf(name), true);
        hud.hints.AddText(Localization.Get($"Sight|{name}"), ReadingTime);
        wait = ReadingTime + Pause;
    }

    /// <summary>The most urgent first.</summary>
    private static IEnumerable<(string name, Func<bool> isSeen)> FindAll(GameplayComponent gameplay)
    {
        var battle = gameplay.battle;
        yield return ("Blizzard", battle.environment.weather.IsBlizzard);
        yield return ("Lightning", () => battle.environment.lightning.values.lightningTick > 0);
        yield return ("Fire", () => battle.grassModule.isBurning);
        yield return ("Worm", () => battle.environment.worm is { values.currentState: not WormState.Underground });
        yield return ("Flame", () => battle.environment.autoSkills.IsWandering(SkillType.MovingFlame));
        yield return ("Frost", () => battle.environment.autoSkills.IsWandering(SkillType.FreezeImpulse));
        yield return ("Raid", () => gameplay.raids.isWarning);
        yield return ("Road", () => battle.environment.scroller.goals.Length > 0);
        yield return ("Gorvak", () => battle.environment.gorvak is { action: null, values.script.turn: > 0 });
        yield return ("Wide", () => gameplay.look.isPossible && gameplay.controls?.device == InputDevice.Mouse);
        yield return ("Toad", () => battle.environment.toad is { values.unitsCount: > 0 });
        yield return ("Tide", () => battle.battleRoyal != null);
        yield return ("Cave", () => battle.gameplay.caves.Count > 0);
        yield return ("Graveyard", () => battle.gameplay.graveyard is { garrison.value: > 5 });
        yield return ("FlyBomb", () => battle.environment.flyBomb is { isFlying: true });
        yield return ("Wind", () => battle.environment.wind.isBlowing);
        yield return ("Secret", () => battle.gameplay.points.Exists(point => !gameplay.perception.IsCountKnown(point)));
        yield return ("Key", () => Array.Exists(battle.walls.objects, wall => wall.isStanding && wall.info.destructIfCatched is { Length: > 0 }));
        yield return ("Wall", () => Array.Exists(battle.walls.objects, wall => wall.isAbleForAttack && gameplay.perception.IsVisible(wall.info.position)));
        yield return ("Grass", () => battle.grassModule.hasGrass);
    }

    private static string KeyOf(string name) => $"Battle.Knows.{name}";
}
