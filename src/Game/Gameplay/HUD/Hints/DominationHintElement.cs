using KX.Content;

namespace VL2.Gameplay.HUD;

/// <summary>Warns a player without any beacon as long as there is still one to take, and says when there is none.</summary>
/// <param name="isAlone">Nobody else at this machine could be meant.</param>
internal sealed class DominationHintElement(HintComponent hints, Beacons beacons, Player actor, bool isAlone) : IGameModeHintElement
{
    private const float LostTime = 5;

    private readonly Player? about = isAlone ? null : actor;

    private int persistentWarningId, dominationLostMessageId;

    public void Update()
    {
        var isInDanger = !actor.values.dead && !beacons.Has(actor);
        if (isInDanger && (beacons.neutral == 1 || beacons.isDecisionNear))
        {
            persistentWarningId = hints.AddPersistentText(Choose("HUD|Hints|Domination|Warning", "HUD|Hints|Domination|WarningOf"),
                persistentWarningId, about, values: actor.GetName());
            return;
        }
        persistentWarningId = hints.RemoveText(persistentWarningId);
        if (isInDanger && beacons.neutral == 0 && !hints.SetTimeLeft(dominationLostMessageId, LostTime))
            dominationLostMessageId = hints.AddText(Choose("HUD|Hints|Domination|Lost", "HUD|Hints|Domination|LostOf"), LostTime,
                about: about, values: actor.GetName());
    }

    private LocalizationKey Choose(LocalizationKey toThem, LocalizationKey ofThem) => isAlone ? toThem : ofThem;
}
