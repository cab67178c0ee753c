using Game.Tests;
using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.Managers;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;

namespace Gameplay.Tests;

/// <summary>A match, usually on the map Two Fords. Its player uses a mouse and owns the first buildings.</summary>
internal sealed class PlayedMatch
{
    /// <summary>A place far from all buildings.</summary>
    public static readonly Vector2 freeLand = new(-600, 60);

    /// <summary>
    /// The explanations that the player has already read. A match stops to show most of them; the last ones would appear in nearly every match.
    /// </summary>
    private static readonly string[] knownSights =
    [
        "Worm", "Raid", "Road", "Gorvak", "Toad", "Tide", "Lantern", "Cave", "Graveyard", "Wall", "Key", "Ford", "Rain", "Ice", "Mud", "Shade",
        "Beds", "GreyTower", "Star", "LostStar", "Together", "TogetherByHand",
    ];

    /// <param name="scene">A scene of the gallery.</param>
    public PlayedMatch(string scene = "battle/countdown", int ownPoints = 3)
        : this(driver => VL2.Gallery.Scene.Find(scene)!.Open(driver.stage, GameContent.Load()), ownPoints) { }

    private PlayedMatch(Action<Driver> open, int ownPoints)
    {
        UsersManager.instance.settings.armyPercentIndex = 3; // as for a new player
        PlayerPrefs.SetBool(VL2.Gameplay.Modules.Input.BuildingClicks.KnowsDoubleClickKey, true); // but they know the double click
        foreach (var task in Enum.GetValues<FingerTask>()) VL2.Gameplay.HUD.CompletedBeginnerTasks.Set(task, isKnown: true);
        // Marks all explanations as read, unless a test has chosen otherwise.
        foreach (var key in knownSights.Select(name => $"Battle.Knows.{name}")) PlayerPrefs.SetBool(key, PlayerPrefs.GetBool(key, true));
        open(driver);
        gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        driver.Settle();
        if (battle.status != Battle.Status.Started) battle.Start();
        foreach (var point in points[..ownPoints]) point.SetOwner(me);
        driver.Run(0.1f); // until the view has stopped moving
    }

    /// <summary>Begins a campaign battle on the map with this name. Loads the records first if no test has done so yet.</summary>
    public static PlayedMatch On(string map)
    {
        DatabaseManager.LoadIfNeeded();
        return On(DatabaseManager.GetFilteredFirst<MapHeader>(known => known.name == map)!);
    }

    /// <summary>Begins a campaign battle in which the player hasn't captured anything yet.</summary>
    public static PlayedMatch On(MapHeader map, int? seat = null) => new(_ =>
    {
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var setup = MatchFactory.Create(map, LocalPlayerSeat.Take(map, 1, parameters, new() { id = LocalPlayerIds.UserId }, seat), parameters);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(new(GameContent.Load(), setup)));
    }, ownPoints: 0);

    public Driver driver { get; } = new();
    public GameplayComponent gameplay { get; }
    public Battle battle => gameplay.battle;
    public Player me => gameplay.actor!;
    public List<PointInfo> points => battle.gameplay.points;

    /// <summary>The indexes of the selected buildings, in the order of their selection.</summary>
    public int[] selected => [.. gameplay.playerInput!.selection.points.Select(point => point.index)];

    /// <summary>Whether a building's menu is open, so that the player sees what the building can become.</summary>
    public bool isMenuOpen
    {
        get
        {
            driver.Settle();
            return driver.Dump().Contains("button \"Forge\""); // no player in these tests owns a forge yet
        }
    }

    /// <summary>What the player sees of a command while they drag.</summary>
    public OrderGesture? order => gameplay.playerInput!.gesture as OrderGesture;

    /// <summary>The start and target of each army on its way, in the order of the commands.</summary>
    public List<(int from, int to)> marches
    {
        get
        {
            driver.Run(0.1f);
            List<(int, int)> found = [];
            foreach (var group in battle.units.groups)
                if (group.owner == me) found.Add((group.fromPoint.index, group.toPoint.index));
            return found;
        }
    }

    public bool Shows(string text, params object[] values)
        => gameplay.FindAllInChildren<Label>().Concat(gameplay.hud?.FindAllInChildren<Label>() ?? [])
            .Any(label => label.text == Localization.Get(text, values));

    public Vector2 At(int point) => At(points[point].position + new Vector2(0, 30));

    public Vector2 At(Vector2 place) => gameplay.camera.WorldToScreen(place);

    public void Click(int point, int button = 0) => driver.ClickAt(At(point), button);

    public void Select(params int[] points)
    {
        foreach (var point in points)
        {
            Click(point);
            HoldCtrl(true);
        }
        HoldCtrl(false);
    }

    /// <summary>Drags with the mouse, without releasing the button.</summary>
    public void Drag(Vector2 from, Vector2 to, int button = 0)
    {
        driver.Move(from);
        driver.Press(from, button);
        for (var i = 1; i <= 5; i++) driver.Move(from + (to - from) * i / 5);
    }

    public void Cast(Player caster, string card, Vector2 place)
    {
        caster.SetEnergyLevel(1000);
        battle.skills.StartSkillForPlayer(caster, place, FindSkill(card), checkCooldown: false);
    }

    public static SkillData FindSkill(string card)
        => DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(found => found.name == $"skills/{card}")!.skill!.skillDescription!.skillResource!;

    public void HoldCtrl(bool isHeld) => driver.Send(new(isHeld ? InputKind.KeyDown : InputKind.KeyUp) { key = Key.Control });
}
