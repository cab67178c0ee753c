using KX;
using KX.Content;
using Stage.Scene;
using VL2.Gameplay.Modules;
using VL2.Managers;
using WormState = VL2.Gameplay.Modules.Environment.WormState;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The worm from its head to its tail, what it does to the ground, and how all that sounds.</summary>
public sealed class WormView : Node
{
    /// <summary>Seconds from one rumble to the next, and from one stretch to the next.</summary>
    private const float RumbleTime = 1.1f, StretchTime = 0.9f;

    private readonly GameplayComponent root;
    private readonly Modules.Environment.Worm worm;
    private Happening lastState, lastBite;
    private float untilSound;

    public WormView(GameplayComponent root, Modules.Environment.Worm worm)
    {
        (this.root, this.worm) = (root, worm);
        root.layers.flat.Add(new WormTraces(root, worm));
        Add(new WormFigure(root, worm));
    }

    protected override void Update(float elapsed)
    {
        var values = worm.values;
        var isNew = lastState.IsNew(root.battle, values.stateTick);
        if (isNew && values.currentState == WormState.SpawnArmy) Play(worm.info.audioSendTroops, worm.exit);
        else if (isNew && values.currentState == WormState.OnTheGroundNoUnits) Play(worm.info.audioDigOut, worm.exit);
        else if (isNew && values.currentState == WormState.OnTheGroundPreparingToGoUnderground) Play(worm.info.audioDigIn, worm.body.head);
        if (lastBite.IsNew(root.battle, values.eatTick)) Play(worm.info.audioEat, worm.body.head);
        untilSound -= elapsed;
        if (untilSound <= 0) Go(values.currentState);
    }

    /// <summary>What is heard as long as it goes on.</summary>
    private void Go(WormState state)
    {
        if (state == WormState.AwaitingExit)
        {
            untilSound = RumbleTime;
            Play(worm.info.audioWarning, worm.exit);
            root.battle.GetModule<EffectsModule>()!.ShakeCamera(worm.info.warningShake);
        }
        else if (state >= WormState.OnTheGroundNoUnits)
        {
            untilSound = StretchTime;
            Play(worm.info.audioCrawling, worm.body.head);
        }
    }

    private void Play(SoundId sound, Vector2 place)
    {
        if (root.perception.IsHeard(null, place)) AudioManager.Play(sound, null, place);
    }
}
