using Stage.Scene;
using VL2.Gameplay.Modules;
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
        if (isNew && values.currentState == WormState.SpawnArmy) root.PlaySound(worm.info.audioSendTroops, null, worm.exit);
        else if (isNew && values.currentState == WormState.OnTheGroundNoUnits) root.PlaySound(worm.info.audioDigOut, null, worm.exit);
        else if (isNew && values.currentState == WormState.OnTheGroundPreparingToGoUnderground)
            root.PlaySound(worm.info.audioDigIn, null, worm.body.head);
        if (lastBite.IsNew(root.battle, values.eatTick)) root.PlaySound(worm.info.audioEat, null, worm.body.head);
        untilSound -= elapsed;
        if (untilSound <= 0) Go(values.currentState);
    }

    /// <summary>What is heard as long as it goes on.</summary>
    private void Go(WormState state)
    {
        if (state == WormState.AwaitingExit)
        {
            untilSound = RumbleTime;
            root.PlaySound(worm.info.audioWarning, null, worm.exit);
            root.battle.GetModule<EffectsModule>()!.ShakeCamera(worm.info.warningShake);
        }
        else if (state >= WormState.OnTheGroundNoUnits)
        {
            untilSound = StretchTime;
            root.PlaySound(worm.info.audioCrawling, null, worm.body.head);
        }
    }
}
