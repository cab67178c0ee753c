namespace VL2.Gameplay.HUD;

/// <summary>Tells a player who has lost everything that the ally can still win for both, as long as that is so.</summary>
internal sealed class AllyHintElement(HintComponent hints, Player actor) : IGameModeHintElement
{
    private int persistentTextId;

    public void Update()
    {
        var ally = actor.battle.players.GetAlly(actor);
        persistentTextId = !actor.values.dead && !actor.army.hasAnyUnits && ally.army.hasAnyUnits
            ? hints.AddPersistentText("HUD|Hints|AllyFights", persistentTextId, about: ally)
            : hints.RemoveText(persistentTextId);
    }
}
