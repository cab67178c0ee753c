using KX;
using Stage.Particles;
using Stage.Scene;
using VL2.Database.Camera;
using VL2.Database.Managers;
using VL2.Gameplay.Scene.Effects;

namespace VL2.Gameplay.Modules;

/// <summary>Shows the effects of marching and fighting, and shakes the camera at important events.</summary>
public sealed class EffectsModule(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    private readonly CameraShaker cameraShaker = new(root.camera);
    private readonly MarchDust marchDust = new(root);
    private readonly Souls souls = new(root);
    private readonly FightEffects fightEffects = new(root);

    /// <summary>Shakes the camera, and the gamepads of the players.</summary>
    public void ShakeCamera(CameraShakeInfo? shakeInfo)
    {
        if (shakeInfo == null) return;
        cameraShaker.AddShake(shakeInfo);
        foreach (var playerInput in root.input?.playerInputs ?? []) playerInput.Rumble(shakeInfo);
    }

    /// <summary>Removes sparks, dust and smoke when the match jumps to another time.</summary>
    public override void OnLoadEnd() => battle.network.onRewindStarted += _ =>
    {
        foreach (var emitter in FindEmitters())
            if (!emitter.isEmitting) emitter.Clear();
    };

    /// <summary>
    /// Stops sparks, dust and smoke in the air while the match is paused. Continuous emitters, such as those for falling leaves, keep running.
    /// </summary>
    public override void SetPause(bool paused)
    {
        foreach (var emitter in FindEmitters()) emitter.isPaused = paused && !emitter.isEmitting;
    }

    public override void Update(float deltaTime)
    {
        cameraShaker.UpdateVisual(deltaTime);
        marchDust.UpdateVisual(deltaTime);
        fightEffects.UpdateVisual(deltaTime);
        souls.UpdateVisual();
    }

    /// <summary>Shakes the camera when a local player captures or loses a building. For spectators, every capture shakes it.</summary>
    public void OnPointCaptured(Player oldOwner, Player newOwner)
    {
        if (root.actor != null && !Array.Exists(battle.players.localPlayers, player => player == oldOwner || player == newOwner)) return;
        ShakeCamera(DatabaseManager.GetSource(data => data.gameplayDatabaseMap.buildingFallsShake));
    }

    private List<Emitter> FindEmitters() => root.camera.world.FindAllInChildren<Emitter>();
}

/// <summary>Moves the camera by all current shakes.</summary>
public sealed class CameraShaker(Camera camera)
{
    private readonly List<(float startTime, CameraShakeInfo shakeInfo)> storedShakes = [];
    private float timeFromBeginning;

    /// <summary>A shake that is added several times in the same frame counts only once.</summary>
    public void AddShake(CameraShakeInfo shakeInfo)
    {
        if (!storedShakes.Contains((timeFromBeginning, shakeInfo))) storedShakes.Add((timeFromBeginning, shakeInfo));
    }

    public void UpdateVisual(float deltaTime)
    {
        timeFromBeginning += deltaTime;
        var shift = Vector2.zero;
        for (var i = storedShakes.Count - 1; i >= 0; i--)
        {
            var (start, shake) = storedShakes[i];
            if (shake.IsCompleted(timeFromBeginning - start)) storedShakes.RemoveAt(i);
            else shift += shake.GetShift(start, timeFromBeginning - start);
        }
        camera.shake = shift;
    }
}
