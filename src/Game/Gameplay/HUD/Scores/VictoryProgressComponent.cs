using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.UI.Components;
using static VL2.Database.SuddenDeathInfo;

namespace VL2.Gameplay.HUD;

/// <summary>Shows how close the match is to its end, for example by scores, beacons, or the time left.</summary>
internal sealed class VictoryProgressComponent : WindowComponent
{
    private readonly HUDScreen hud;
    private readonly SuddenDeathPanelComponent suddenDeath;
    private readonly Beacons? beacons;
    private readonly List<IGameModeHintElement> warnings = [];

    public VictoryProgressComponent(HUDScreen hud)
    {
        this.hud = hud;
        (layout, box.largest) = (LineLayout.Column(Theme.smallGap), HUDScreen.MaxGrowth);
        suddenDeath = Add(new SuddenDeathPanelComponent(hud) { active = false }.Align(Align.Center));
        if (battle.HasWinMode(ModType.TimeMod)) Add(new TimeComponent(hud).Align(Align.Center));
        if (battle.HasWinMode(ModType.KingOfTheHill)) Add(new BattleRegimePanelComponent(battle).Align(Align.Center));
        if (battle.mapHeader.goal == MapHeader.Goal.HoldOut) Add(new RaidsPanelComponent(battle).Align(Align.Center));
        if (!battle.HasWinMode(ModType.Domination)) return;
        beacons = new(battle);
        Add(new BeaconsPanelComponent(beacons).Align(Align.Center));
    }

    /// <summary>The area of all visible panels; null while there are none.</summary>
    public Rect? taken
    {
        get
        {
            Rect? all = null;
            for (var i = 0; i < Children.Count; i++) // in each frame, so without allocations
            {
                if (Children[i] is not WindowComponent { active: true, isVisible: true, placeOnStage: var one }) continue;
                var (above, top) = (all ?? one, (all ?? one).y); // the panels are stacked and centred, so the widest one sets the sides
                all = (above.width > one.width ? above : one) with { y = top, height = one.yMax - top };
            }
            return all;
        }
    }

    private Battle battle => hud.gameplay.battle;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        warnings.Clear();
        if (battle.HasWinMode(ModType.KingOfTheHill)) warnings.Add(new KingOfTheHillHintElement(hud.hints, battle));
        if (battle.mapHeader.goal == MapHeader.Goal.TakeOne) warnings.Add(new DecidingBuildingWarning(hud));
        var people = hud.playerInputs.Count == 0 ? battle.players.players : [.. hud.playerInputs.Select(playerInput => playerInput.player)];
        if (beacons != null)
            foreach (var side in battle.players.teams)
                if (Array.Find(side, people.Contains) is { } one)
                    warnings.Add(new DominationHintElement(hud.hints, beacons, one, isAlone: people.Length == 1));
        // With several players at this machine, it wouldn't be clear whose ally is meant.
        if (hud.playerInputs is not [{ player: var player }]) return;
        if (beacons != null) warnings.Add(new LastBeaconWarning(hud, beacons, player));
        if (battle.parameters.common.mode == Mode.COOP) warnings.Add(new AllyFightsOnHint(hud.hints, player));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        suddenDeath.SetShown(hud.countsBuildings || battle.suddenDeathModule?.GetCurrentPhase() == CounterPhaseType.BeforeMatchEnd);
        if (battle.status != Battle.Status.Started) return;
        foreach (var element in warnings) element.Update();
    }
}

/// <summary>
/// Shows the owner of each beacon, from left to right on the map. It also counts down the seconds until players without a beacon are defeated.
/// </summary>
internal sealed class BeaconsPanelComponent : PanelComponent
{
    private readonly Beacons beacons;
    private readonly SideShieldComponent[] owners;
    private readonly CounterItemComponent counter = new(28);

    public BeaconsPanelComponent(Beacons beacons) : base(PanelKind.Wood)
    {
        this.beacons = beacons;
        (layout, padding) = (LineLayout.Row(Theme.smallGap), (12, 3, 16, 9));
        Add(new ImageComponent { picture = "icon/beacon" }.Size(34, 34).Align(Align.Center));
        owners = [.. beacons.all.Select(_ => Add(new SideShieldComponent().Size(26, 30).Align(Align.Center)))];
        Add(counter);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        for (var i = 0; i < owners.Length; i++) owners[i].SetSide(beacons.all[i].owner.info);
        counter.active = beacons.isDecisionNear;
        if (counter.active) counter.SetCounterValue(beacons.timer);
    }
}

/// <summary>The beacons of a match, and whether they are about to decide it.</summary>
internal sealed class Beacons(Battle battle)
{
    public IReadOnlyList<PointInfo> all { get; }
        = [.. battle.gameplay.points.Where(point => point.modeType == PointInfo.Type.Domination).OrderBy(point => point.position.x)];

    /// <summary>The number of beacons without an owner.</summary>
    public int neutral => all.Count(point => point.owner == battle.players.neutral);

    /// <summary>The longest time for which a beacon must still be held until it counts, in seconds.</summary>
    public float timer => all.Max(point => point.goal.values.dominationTimer);

    /// <summary>Whether players are about to be defeated because they have no beacon.</summary>
    public bool isDecisionNear => neutral == 0 && timer > 0 && battle.players.players.Any(player => !player.values.dead && !Has(player));

    /// <summary>Whether a player holds a beacon. The beacons of their allies count, too.</summary>
    public bool Has(Player player) => all.Any(point => battle.players.InAlliance(point.owner, player));
}

/// <summary>
/// Shows how many of the attacking armies have already set out. After the last one, it shows how many buildings the attackers still hold, because the
/// match is won only when these are captured.
/// </summary>
internal sealed class RaidsPanelComponent : PanelComponent
{
    private readonly Battle battle;
    private readonly TextComponent count = new() { role = TextRole.Button };

    /// <summary>The player who sends the armies; null if there are none.</summary>
    private readonly Player? sender;

    private OutmapUnitsHandler outside => battle.environment.outmapUnits;

    public RaidsPanelComponent(Battle battle) : base(PanelKind.Wood)
    {
        this.battle = battle;
        if (outside.moves is [var first, ..]) sender = battle.gameplay.FindStartOwner(battle.map.points.list[first.from]);
        (layout, padding) = (LineLayout.Row(Theme.smallGap), (12, 3, 16, 9));
        Add(new ImageComponent { picture = "sign/raid" }.Size(34, 34).Align(Align.Center));
        Add(count.MinWidth(64).Align(Align.Center));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var held = outside.hasUncompleteMoves ? 0 : battle.gameplay.points.Count(point => point.owner == sender);
        if (held > 0) count.SetValue(held, "Match|ToWinBack");
        else count.SetValue($"{outside.values.nextMove} / {outside.moves.Length}");
    }
}
