using KX.Engine;
using Stage.Scene;
using VL2.Gameplay.Modules;
using VL2.Managers;
using WormState = VL2.Gameplay.Modules.Environment.WormState;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>Shows the worm and its marks on the ground, and plays its sounds.</summary>
public sealed class WormView : Node
{
    /// <summary>Seconds between two rumbles, and between two sliding sounds.</summary>
    private const float RumbleTime = 1.1f, SlideTime = 2;

    /// <summary>
    /// The shortest and the longest pause between two stretching sounds, in seconds. The pauses vary, because regular sounds would tick like a clock.
    /// </summary>
    private const float ShortestStretch = 0.7f, LongestStretch = 1.2f;

    /// <summary>How far away all rumbles after the first one sound, from 0 (near) to 1 (inaudible).</summary>
    private const float DistanceOfLaterRumbles = 0.5f;

    private readonly GameplayComponent root;
    private readonly Modules.Environment.Worm worm;
    private MatchEventDetector lastState, lastBite;
    private float untilRumble, untilStretch, untilSlide;
    private bool isWarned;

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
        else if (isNew && values.currentState == WormState.OnTheGroundNoUnits) root.PlaySound(worm.info.audioDigOut, null, worm.body.start);
        else if (isNew && values.currentState == WormState.OnTheGroundPreparingToGoUnderground)
            root.PlaySound(worm.info.audioDigIn, null, worm.body.head);
        if (lastBite.IsNew(root.battle, values.eatTick)) root.PlaySound(worm.info.audioEat, null, worm.body.head);
        if (values.currentState == WormState.AwaitingExit) Rumble(elapsed);
        else (untilRumble, isWarned) = (0, false);
        if (values.currentState >= WormState.OnTheGroundNoUnits) Crawl(elapsed);
    }

    private void Rumble(float elapsed)
    {
        untilRumble -= elapsed;
        if (untilRumble > 0) return;
        untilRumble = RumbleTime;
        if (root.perception.IsHeard(null, worm.exit)) AudioManager.Play(worm.info.audioWarning, worm.exit, isWarned ? DistanceOfLaterRumbles : 0);
        isWarned = true;
        root.battle.GetModule<EffectsModule>()!.ShakeCamera(worm.info.warningShake);
    }

    private void Crawl(float elapsed)
    {
        untilStretch -= elapsed;
        untilSlide -= elapsed;
        if (untilStretch <= 0)
        {
            untilStretch = GlobalRandom.Range(ShortestStretch, LongestStretch);
            root.PlaySound(worm.info.audioCrawling, null, worm.body.head);
        }
        if (untilSlide > 0) return;
        untilSlide = SlideTime;
        root.PlaySound(worm.info.audioSliding, null, worm.body.head);
    }
}
