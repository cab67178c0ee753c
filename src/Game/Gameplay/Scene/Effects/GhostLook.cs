using KX.Content;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>How the ghost of a unit looks: one sees what it has died of.</summary>
/// <param name="tremble">How far it is shaken to both sides.</param>
internal sealed record GhostLook(PictureId picture, float tremble = 0)
{
    private static readonly GhostLook usual = new("effect/ghost"), struck = new("effect/ghost-lightning", 2.5f),
        burnt = new("effect/ghost-fire"), frozen = new("effect/ghost-frost", 1.2f);

    public static GhostLook Of(SoulEffect effect) => effect switch
    {
        SoulEffect.ElectroShock => struck,
        SoulEffect.FireDeath or SoulEffect.Burnt => burnt,
        SoulEffect.Frozen => frozen,
        _ => usual,
    };
}
