namespace VL2.Gameplay.HUD;

/// <summary>Warns a player without any beacon as long as there is still one to take, and says when there is none.</summary>
internal sealed class DominationHintElement(HintComponent hints, Beacons beacons, Player actor) : IGameModeHintElement
{
    private const float LostTime = 5;

    private int persistentWarningId, dominationLostMessageId;

    public void Update()
    {
        var isInDanger = !actor.values.dead && !beacons.Has(actor);
        if (isInDanger && (beacons.neutral == 1 || beacons.isDecisionNear))
        {
            persistentWarningId = hints.AddPersistentText("HUD|Hints|Domination|Warning", persistentWarningId);
            return;
        }
        persistentWarningId = hints.RemoveText(persistentWarningId);
        if (isInDanger && beacons.neutral == 0 && !hints.SetTimeLeft(dominationLostMessageId, LostTime))
            dominationLostMessageId = hints.AddText("HUD|Hints|Domination|Lost", LostTime);
    }
}
