using Stage.Scene;
using VL2.Managers;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Enables an optional setting for a scene, and restores the player's choice afterwards.</summary>
internal sealed class TemporarySetting : Node
{
    private readonly Choice choice;
    private readonly bool chosen;

    public TemporarySetting(Choice choice)
    {
        this.choice = choice;
        chosen = choice(UsersManager.instance.settings);
        choice(UsersManager.instance.settings) = true;
    }

    public delegate ref bool Choice(Settings settings);

    protected override void OnDestroyed() => choice(UsersManager.instance.settings) = chosen;
}
