using Stage.Scene;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>Says that the battle is about to go on elsewhere, as long as one can still send soldiers ahead.</summary>
internal sealed class Journeys(HUDScreen hud) : Node
{
    private int textId;

    protected override void Update(float elapsed)
    {
        var isLeaving = hud.gameplay.battle is { status: Battle.Status.Started, environment.scroller.nextScreen: not null };
        if (isLeaving == textId > 0) return;
        textId = isLeaving ? hud.hints.AddPersistentText("Sight|Journey") : hud.hints.RemoveText(textId);
        if (isLeaving) AudioManager.Play("match/raid");
    }
}
