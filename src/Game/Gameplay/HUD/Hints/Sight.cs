using KX;
using Stage.Input;
using VL2.Database;
using VL2.Gameplay.Modules.Environment;
using VL2.Profiles;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace VL2.Gameplay.HUD;

/// <summary>Something dangerous or strange that can be met in a match.</summary>
/// <param name="find">Where it is. Nothing as long as there is nothing to see of it.</param>
/// <param name="isVital">It decides how the match goes, so that everybody has to have read it.</param>
/// <param name="isDone">Tells whether the player has done what it teaches, if it teaches to do anything.</param>
internal sealed record Sight(string name, Func<IEnumerable<Vector2>?> find, bool isVital, Func<bool>? isDone = null)
{
    public Sight(string name, Func<bool> isSeen, bool isVital = false) : this(name, () => isSeen() ? [] : null, isVital) { }

    public bool isSeen => find() != null;

    public Vector2[] places => [.. find() ?? []];

    /// <summary>Records from which its text takes numbers.</summary>
    public object[] about { get; init; } = [];

    public string text => DataText.Write($"Sight|{name}", about);

    /// <summary>The most urgent first.</summary>
    public static IEnumerable<Sight> FindAll(GameplayComponent gameplay)
    {
        var battle = gameplay.battle;
        var gates = new Gates(gameplay);
        yield return new("Blizzard", battle.environment.weather.IsBlizzard);
        yield return new("Lightning", () => battle.environment.lightning.values.lightningTick > 0);
        yield return new("Fire", () => battle.grassModule.fire.isBurning);
        yield return new("Worm", () => battle.environment.worm is { values.currentState: not WormState.Underground }, isVital: true);
        yield return new("Flame", () => battle.environment.autoSkills.IsWandering(SkillType.MovingFlame));
        yield return new("Frost", () => battle.environment.autoSkills.IsWandering(SkillType.FreezeImpulse));
        yield return new("Raid", () => gameplay.raids.goals is { Count: > 0 } goals ? goals : null, isVital: true);
        yield return new("Road",
            () => battle.environment.scroller.goals is { Length: > 0 } goals ? goals.Select(index => battle.gameplay.points[index].position) : null,
            isVital: true);
        yield return new("Gorvak", () => battle.environment.gorvak is { } gorvak ? [gorvak.config.position] : null, isVital: true);
        // An army is soon on the other side, and all that follows can wait.
        foreach (var ground in new Footing(gameplay).FindAll()) yield return ground;
        yield return new("Wide", () => gameplay.look.isPossible && gameplay.controls?.device == InputDevice.Mouse);
        yield return new("Toad", () => battle.environment.toad is { } toad ? [toad.config.position] : null, isVital: true);
        yield return new("Tide", () => battle.battleRoyal != null && gameplay.camera.ground.scenery.sea, isVital: true);
        yield return new("Lantern", () => battle.battleRoyal != null && !gameplay.camera.ground.scenery.sea, isVital: true);
        yield return new("Cave", () => battle.gameplay.caves.Count > 0, isVital: true);
        yield return new("Graveyard", () => battle.gameplay.graveyard is { garrison.value: > 5 } graveyard ? [graveyard.position] : null,
            isVital: true);
        yield return new("FlyBomb", () => battle.environment.flyBomb is { isFlying: true });
        yield return new("Wind", () => battle.environment.wind.isBlowing);
        yield return new("Secret", () => gameplay.points.Any(point => point.hud.isSecret));
        yield return new("Wall", gates.FindTower, isVital: true, () => !gates.isClosed || gates.isUnderFire);
        yield return new("Key", gates.FindKeys, isVital: true, () => !gates.isClosed);
        foreach (var rule in new BuildingSights(gameplay).FindAll()) yield return rule;
        yield return new("Grass", () => battle.grassModule.hasGrass);
        yield return new("Snow", () => battle.winterModule.hasSnow) { about = [battle.parameters] };
        yield return new("Clockwork", () => Array.Exists(battle.players.players, player => FighterLook.Of(player.userInfo) is { isComputer: true }));
    }
}
