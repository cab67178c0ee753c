using KX;
using KX.Content;
using KX.Taptic;
using Stage.Texts;
using VL2.Database.Camera;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Managers;
using FogOfWar = VL2.Gameplay.Modules.FogOfWar.Module;

namespace VL2.Gameplay;

// What the match knows of the world around it, and what it tells at one moment only.
public sealed partial class GameplayComponent : IBattleView
{
    private BattleHost CreateHost()
    {
        var host = new BattleHost
        {
            clock = new FrameClock(),
            view = this,
            profile = new PeopleHere(),
            createModule = CreateModule,
        };
        if (link != null) (host.clock, host.server) = (link.clock, link);
        return host;
    }

    private ModuleBase? CreateModule(ModuleSlot slot, Battle battle) => slot switch
    {
        ModuleSlot.SleepTimeout or ModuleSlot.Performance when battle.HasMode(Battle.Mode.NoHUD) => null,
        ModuleSlot.Shadows when battle.mapHeader.shadowsInfo != null => new ShadowsModule(battle, this),
        ModuleSlot.Effects => new EffectsModule(battle, this),
        ModuleSlot.Deaths => new DeathsModule(battle, this),
        ModuleSlot.Zones => new ZonesModule(battle, this),
        ModuleSlot.VisualBullets => new VisualBulletsModule(battle, this),
        ModuleSlot.VisualBlood => new VisualBloodModule(battle, this),
        ModuleSlot.FogOfWar when FogOfWar.IsNeeded(battle) => new FogOfWar(battle, this),
        ModuleSlot.Input => new VL2.Gameplay.Modules.Input.Module(battle, this),
        ModuleSlot.AI when !battle.isMultiplayer => new VL2.Gameplay.Modules.AI.Module(battle),
        ModuleSlot.SleepTimeout => new SleepTimeoutModule(battle),
        ModuleSlot.Performance => new PerformanceModule(battle),
        _ => null,
    };

    /// <summary>Unless nobody here may hear it.</summary>
    /// <param name="player">Whose doing it is, if anybody's.</param>
    public void PlaySound(SoundId sound, Player? player, Vector2? position)
    {
        if (perception.IsHeard(player, position)) AudioManager.Play(sound, player, position);
    }

    /// <summary>Both sides hear it as their own fight.</summary>
    void IBattleView.OnPointAttacked(PointInfo point, Player? attacker)
    {
        if (!perception.IsVisible(point.position)) return;
        points[point.index].visual.OnAttack();
        mood?.OnBlow();
        PlaySound(point.owner.race.audioPointAttackStart, attacker != null && IsOwn(attacker) ? attacker : point.owner, point.position);
    }

    void IBattleView.OnPointCaught(PointInfo point, Player oldOwner, Player newOwner)
    {
        foreach (var person in input?.people ?? [])
            if (person.player == newOwner) person.Feel(TapticType.Success);
            else if (person.player == oldOwner) person.Feel(TapticType.Failure);
        battle.GetModule<EffectsModule>()!.OnPointCaught(oldOwner, newOwner);
        if (IsOwn(newOwner)) PlaySound(newOwner.race.audioCatchTune, newOwner, null);
        else if (!IsOwn(oldOwner)) PlaySound(IsAlly(newOwner) ? "match/ally-takes" : "match/enemy-takes", newOwner, point.position);
    }

    void IBattleView.OnSoulReleased(Player unitOwner, Vector2 position)
        => battle.GetModule<DeathsModule>()!.RegisterBuildingSoul(position, unitOwner);

    void IBattleView.OnUnitShot(Unit unit, Unit target)
        => battle.GetModule<VisualBulletsModule>()!.Add(unit.position, target.position);

    void IBattleView.OnUnitKilled(Unit unit, SoulEffect effect)
        => battle.GetModule<DeathsModule>()!.RegisterSpaceAreaSoul(unit.position, unit.owner, unit.position - unit.values.prevPosition, effect);

    void IBattleView.OnReconnected() => hud?.hints.AddText(Localization.Get("HUD|Hints|Reconnect|Finished"), time: 3);

    void IBattleView.ShakeCamera(CameraShakeInfo shake, Vector2 position)
    {
        if (perception.IsVisible(position)) battle.GetModule<EffectsModule>()!.ShakeCamera(shake);
    }
}
