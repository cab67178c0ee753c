using VL2.Database.Camera;
using VL2.Database.Managers;
using VL2.Gameplay.Scene.Effects;

namespace VL2.Gameplay.Modules;

/// <summary>Shows what marching and fighting look like, and shakes the view when something great happens.</summary>
public sealed class EffectsModule(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    private readonly CameraShaker cameraShaker = new(root.camera);
    private readonly Footsteps footsteps = new(root);
    private readonly Souls souls = new(root);
    private readonly Fights fights = new(root);

    /// <summary>Hands that hold a gamepad feel it, too.</summary>
    public void ShakeCamera(CameraShakeInfo? shakeInfo)
    {
        if (shakeInfo == null) return;
        cameraShaker.AddShake(shakeInfo);
        foreach (var person in root.input?.people ?? []) person.Feel(shakeInfo);
    }

    public override void Update(float deltaTime)
    {
        cameraShaker.UpdateVisual(deltaTime);
        footsteps.UpdateVisual(deltaTime);
        fights.UpdateVisual(deltaTime);
        souls.UpdateVisual();
    }

    /// <summary>Players feel it when they win or lose a building; who only watches feels each.</summary>
    public void OnPointCaught(Player oldOwner, Player newOwner)
    {
        if (root.actor != null && !Array.Exists(battle.players.localPlayers, player => player == oldOwner || player == newOwner)) return;
        ShakeCamera(DatabaseManager.GetSource(data => data.gameplayDatabaseMap.buildingFallsShake));
    }
}
