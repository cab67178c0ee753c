using KX;
using KX.Content;
using KX.Engine;
using KX.Taptic;
using VL2.Database.Camera;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

/// <summary>
/// Connects a match with this client: provides the clock, the modules and the local players, and shows the events that the match reports.
/// </summary>
internal sealed class LocalBattleView(GameplayComponent root) : IBattleView
{
    /// <summary>The component that shows the match.</summary>
    public GameplayComponent root { get; } = root;

    /// <param name="link">The connection to the match server; null for a match that runs only on this machine.</param>
    public BattleServices Describe(MatchServerLink? link)
    {
        var host = new BattleServices
        {
            clock = new LocalBattleClock(),
            view = this,
            localPlayers = new LocalPlayerIds(),
            createModule = CreateModule,
            canSimulateMore = new TickBudget(TimeProvider.System).HasTimeAfter,
        };
        if (link != null) (host.clock, host.server) = (link.clock, link);
        return host;
    }

    private ModuleBase? CreateModule(ModuleSlot slot, Battle battle) => slot switch
    {
        ModuleSlot.SleepTimeout or ModuleSlot.Performance when battle.HasMode(Battle.Mode.NoHUD) => null,
        ModuleSlot.Shadows when battle.mapHeader.shadowsInfo != null => new ShadowsModule(battle, root),
        ModuleSlot.Effects => new EffectsModule(battle, root),
        ModuleSlot.Deaths => new DeathsModule(battle, root),
        ModuleSlot.Zones => new ZonesModule(battle, root),
        ModuleSlot.VisualBullets => new VisualBulletsModule(battle, root),
        ModuleSlot.VisualBlood => new VisualBloodModule(battle, root),
        ModuleSlot.FogOfWar when Modules.FogOfWar.Module.IsNeeded(battle) => new Modules.FogOfWar.Module(battle, root),
        ModuleSlot.Input => new Modules.Input.Module(battle, root),
        ModuleSlot.AI when !battle.isMultiplayer => new Modules.AI.Module(battle),
        ModuleSlot.SleepTimeout => new SleepTimeoutModule(battle),
        ModuleSlot.Performance => new PerformanceModule(battle, root.pictures),
        _ => null,
    };

    public void PlaySound(SoundId sound, Player? player, Vector2? position) => root.PlaySound(sound, player, position);

    /// <summary>Shows an attack on a building. If the attacker or the defender plays at this machine, the sound has its full volume.</summary>
    public void OnPointAttacked(PointInfo point, Player? attacker)
    {
        if (!root.perception.IsVisible(point) || root.points[point.index].visual.isCovered) return;
        root.points[point.index].visual.OnAttack();
        root.adaptiveMusic?.OnBuildingHit(point);
        root.PlaySound(point.owner.race.audioPointAttackStart, attacker != null && root.IsOwn(attacker) ? attacker : point.owner, point.position);
    }

    public void OnPointCaptured(PointInfo point, Player oldOwner, Player newOwner)
    {
        foreach (var playerInput in root.input?.playerInputs ?? [])
            if (playerInput.player == newOwner) playerInput.Rumble(TapticType.Success);
            else if (playerInput.player == oldOwner) playerInput.Rumble(TapticType.Failure);
        root.battle.GetModule<EffectsModule>()!.OnPointCaptured(oldOwner, newOwner);
        if (root.IsOwn(newOwner)) root.PlaySound(newOwner.race.audioCatchTune, newOwner, null);
        else if (!root.IsOwn(oldOwner)) root.PlaySound(root.IsAlly(newOwner) ? "match/ally-takes" : "match/enemy-takes", newOwner, point.position);
    }

    public void OnSoulReleased(Player unitOwner, Vector2 position)
        => root.battle.GetModule<DeathsModule>()!.RegisterBuildingSoul(position, unitOwner);

    public void OnUnitShot(Unit unit, Unit target)
        => root.battle.GetModule<VisualBulletsModule>()!.Add(unit.position, target.position);

    public void OnUnitKilled(Unit unit, DeathCause effect)
        => root.battle.GetModule<DeathsModule>()!.RegisterSpaceAreaSoul(unit.position, unit.owner, unit.position - unit.values.prevPosition, effect);

    public void OnReconnected() => root.hud?.hints.AddText("HUD|Hints|Reconnect|Finished", time: 3);

    public void ShakeCamera(CameraShakeInfo shake, Vector2 position)
    {
        if (root.perception.IsVisible(position)) root.battle.GetModule<EffectsModule>()!.ShakeCamera(shake);
    }
}

/// <summary>The clock of a match that runs only on this machine. It stops while the program hangs, because the player can't react then.</summary>
public sealed class LocalBattleClock : IBattleClock
{
    public long now => (long)(Frame.UnscaledTime * 1000);
}
