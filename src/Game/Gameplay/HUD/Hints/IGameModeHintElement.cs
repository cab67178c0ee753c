namespace VL2.Gameplay.HUD;

/// <summary>Watches a match with special rules and warns of its end.</summary>
internal interface IGameModeHintElement
{
    /// <summary>In every frame of a match that has started.</summary>
    void Update();
}
