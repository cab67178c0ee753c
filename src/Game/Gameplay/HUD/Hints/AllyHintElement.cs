namespace VL2.Gameplay.HUD;

/// <summary>Tells a player who has lost everything that the ally can still win for both, as long as that is so.</summary>
internal sealed class AllyHintElement(HintComponent hints, Player actor) : IGameModeHintElement
{
    private int persistentTextId;

    /// <summary>An empty tower still helps, and so do the cards of who has one.</summary>
    private bool hasBuildings => actor.battle.gameplay.points.Exists(point => point.owner == actor);

    public void Update()
    {
        var ally = actor.battle.players.GetAlly(actor);
        persistentTextId = !actor.values.dead && !actor.army.hasAnyUnits && !hasBuildings && ally.army.hasAnyUnits
            ? hints.AddPersistentText("HUD|Hints|AllyFights", persistentTextId, about: ally)
            : hints.RemoveText(persistentTextId);
    }
}
