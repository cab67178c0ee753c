using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using static VL2.Database.SuddenDeathInfo;

namespace VL2.Gameplay.HUD;

/// <summary>How near the match is to its end by its own rules: scores, beacons, or the time that is left.</summary>
internal sealed class ModeDisplayComponent : WindowComponent
{
    private readonly HUDScreen hud;
    private readonly SuddenDeathPanelComponent suddenDeath;
    private readonly Beacons? beacons;
    private readonly List<IGameModeHintElement> hintElements = [];

    public ModeDisplayComponent(HUDScreen hud)
    {
        this.hud = hud;
        layout = new LineLayout(true, Theme.smallGap);
        suddenDeath = Add(new SuddenDeathPanelComponent(hud) { active = false }.Align(Align.Center));
        if (battle.HasWinMode(ModType.TimeMod)) Add(new TimeComponent(hud).Align(Align.Center));
        if (battle.HasWinMode(ModType.KingOfTheHill)) Add(new BattleRegimePanelComponent(battle).Align(Align.Center));
        if (battle.mapHeader.goal == MapHeader.Goal.HoldOut) Add(new RaidsPanelComponent(battle).Align(Align.Center));
        if (!battle.HasWinMode(ModType.Domination)) return;
        beacons = new(battle);
        Add(new DominationPanelComponent(beacons).Align(Align.Center));
    }

    private Battle battle => hud.gameplay.battle;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        hintElements.Clear();
        if (battle.HasWinMode(ModType.KingOfTheHill)) hintElements.Add(new KingOfTheHillHintElement(hud.hints, battle));
        if (battle.mapHeader.goal == MapHeader.Goal.TakeOne) hintElements.Add(new TakeOneHintElement(hud));
        var people = hud.people.Count == 0 ? battle.players.players : [.. hud.people.Select(person => person.player)];
        if (beacons != null)
            foreach (var side in battle.players.teams)
                if (Array.Find(side, people.Contains) is { } one)
                    hintElements.Add(new DominationHintElement(hud.hints, beacons, one, isAlone: people.Length == 1));
        if (hud.people is not [{ player: var player }]) return; // of several nobody would know who is meant
        if (battle.parameters.common.mode == Mode.COOP) hintElements.Add(new AllyHintElement(hud.hints, player));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        suddenDeath.SetShown(hud.countsBuildings || battle.suddenDeathModule?.GetCurrentPhase() == CounterPhaseType.BeforeMatchEnd);
        if (battle.status != Battle.Status.Started) return;
        foreach (var element in hintElements) element.Update();
    }
}
