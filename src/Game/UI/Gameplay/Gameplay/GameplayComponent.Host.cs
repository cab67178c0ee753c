/*
 * Builds the host that runs the battle and serves as that battle's view. The host is given this
 * component as its view, so a sound the battle asks for comes back here and goes on to
 * AudioManager. The other events of the view are taken without effect.
 */
using KX;
using KX.Content;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Managers;

namespace VL2.UI.Gameplay.Gameplay;

// What the match knows of the world around it, and what it tells at one moment only.
public sealed partial class GameplayComponent : IBattleView
{
    private BattleHost CreateHost() => new()
    {
        clock = new FrameClock(),
        view = this,
        profile = new LocalProfile(),
        createModule = CreateModule,
    };

    /// <summary>
    /// Input alone gets this component besides the battle. Slots not named here fall to
    /// DeviceModules, and the result may be null.
    /// </summary>
    private ModuleBase? CreateModule(ModuleSlot slot, Battle battle) => slot switch
    {
        ModuleSlot.Input => new VL2.Gameplay.Modules.Input.Module(battle, this),
        ModuleSlot.AI => new VL2.Gameplay.Modules.AI.Module(battle),
        _ => DeviceModules.Create(slot, battle),
    };

    void IBattleView.PlaySound(SoundId sound, Player? player, Vector2? position) => AudioManager.Play(sound, player, position);

    void IBattleView.OnPointAttacked(PointInfo point) { }

    void IBattleView.OnSoulReleased(Player unitOwner, Vector2 position) { }

    void IBattleView.OnUnitShot(Unit unit, Unit target) { }

    void IBattleView.OnUnitKilled(Unit unit, SoulEffect effect) { }
}
