using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Units;
using VL2.User;

namespace VL2.Gameplay.Scene.Units;

/// <summary>Each group carries the emblem of its side ahead, for players who see no colours.</summary>
internal sealed class GroupEmblems(GameplayComponent root)
{
    private const float Height = 74, Scale = 1;

    private readonly Swarm signs = root.layers.above.Add(new Swarm());
    private readonly Picture shield = root.pictures.Get("emblem/shield");
    private UnitGroup? last;

    public void Clear()
    {
        signs.Clear();
        last = null;
    }

    /// <summary>Of all units of a group the first to be told of carries it.</summary>
    public void Carry(UnitGroup group, Vector2 place, float alpha)
    {
        if (group == last || !UsersManager.instance.settings.seesNoColors) return;
        last = group;
        var side = group.owner.info.GetPalette()!;
        Show(shield, place, alpha, side.flagColor);
        Show(root.pictures.Get(side.achromatopsiaIcon), place, alpha, Color.white);
    }

    private void Show(Picture picture, Vector2 place, float alpha, Color owner) => signs.Add(new()
    {
        picture = picture,
        position = place + new Vector2(0, Height),
        scale = new(Scale, Scale),
        color = Color.white.WithAlpha(alpha),
        owner = owner,
    });
}
